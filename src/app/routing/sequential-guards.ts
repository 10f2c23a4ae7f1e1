import { Injector, inject, runInInjectionContext } from '@angular/core';
import type { CanActivateFn, GuardResult, MaybeAsync } from '@angular/router';
import { firstValueFrom, isObservable } from 'rxjs';

/**
 * Combines guards into one that calls them in order and returns the first rejection. Later guards are not
 * called.
 */
export function sequentialGuards(guards: readonly CanActivateFn[]): CanActivateFn {
  return async (route, state) => {
    const injector = inject(Injector);
    let result: GuardResult = true;
    for (const guard of guards) {
      result = await resolveResult(runInInjectionContext(injector, () => guard(route, state)));
      if (result !== true) break;
    }
    return result;
  };
}

export { sequentialGuards as sequentialGuard };

function resolveResult(result: MaybeAsync<GuardResult>): GuardResult | Promise<GuardResult> {
  return isObservable(result) ? firstValueFrom(result) : result;
}
