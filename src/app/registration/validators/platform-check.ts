import { resource } from '@angular/core';
import { type FieldContext, type SchemaPath, validateAsync } from '@angular/forms/signals';
import type { Observable } from 'rxjs';
import { responseOrNull } from '../../core/session/response-of';
import type { VudoResponse } from '../../core/session/vudo-response';

/** Requests by kind of error. If the platform refuses one, the field has that error. */
type Checks = Readonly<Record<string, Observable<VudoResponse>>>;

/** Time in ms without typing before the platform is asked. */
const DEBOUNCE_TIME = 500;
/** Timeout in ms for a check. */
const CHECK_TIMEOUT = 5000;

/**
 * Lets the platform validate a field that passes its own rules, and again when any value that `checks` reads has
 * changed. All requests are sent at once, and the first one that is refused decides. If one gets no response, it
 * counts as accepted: the platform validates the form again when it is sent.
 */
export function platformCheck<T>(
  path: SchemaPath<T>,
  checks: (field: FieldContext<T>) => Checks | undefined,
): void {
  validateAsync(path, {
    params: checks,
    debounce: DEBOUNCE_TIME,
    factory: (params) => resource({ params, loader: ({ params }) => refusalOf(params) }),
    onSuccess: (refusal) => refusal,
    onError: () => null,
  });
}

async function refusalOf(checks: Checks) {
  const refusals = Object.entries(checks).map(async ([kind, request]) => {
    const response = await responseOrNull(request, CHECK_TIMEOUT);
    if (response?.vudoResponseStatus !== 'ERROR') return null;
    return { kind, message: response.message || 'finish_registration.invalid_form', atOnce: true };
  });
  return (await Promise.all(refusals)).find((refusal) => refusal !== null) ?? null;
}
