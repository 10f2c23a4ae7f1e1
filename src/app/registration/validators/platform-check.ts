import { resource } from '@angular/core';
import { type FieldContext, type SchemaPath, validateAsync } from '@angular/forms/signals';
import type { Observable } from 'rxjs';
import { answerOrNull } from '../../core/session/answer-of';
import type { VudoResponse } from '../../core/session/vudo-response';

/** By the kind of fault that the refusal of each one is. */
type Checks = Readonly<Record<string, Observable<VudoResponse>>>;

/** For how long a text stays as it is before the platform is asked about it. */
const TYPING_PAUSE = 500;
/** For how long a check may hold the form up. */
const PATIENCE = 5000;

/**
 * Has the platform judge a field that meets its own rules, again whenever a value that `checks` reads has
 * changed. They go out together, and the first that is refused decides. One without an answer lets the field
 * pass: the platform judges the form again when it is sent.
 */
export function platformCheck<T>(
  path: SchemaPath<T>,
  checks: (field: FieldContext<T>) => Checks | undefined,
): void {
  validateAsync(path, {
    params: checks,
    debounce: TYPING_PAUSE,
    factory: (params) => resource({ params, loader: ({ params }) => refusalOf(params) }),
    onSuccess: (refusal) => refusal,
    onError: () => null,
  });
}

async function refusalOf(checks: Checks) {
  const answers = Object.entries(checks).map(async ([kind, request]) => {
    const answer = await answerOrNull(request, PATIENCE);
    if (answer?.vudoResponseStatus !== 'ERROR') return null;
    return { kind, message: answer.message || 'finish_registration.invalid_form', atOnce: true };
  });
  return (await Promise.all(answers)).find((refusal) => refusal !== null) ?? null;
}
