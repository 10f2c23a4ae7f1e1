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
    let answer: GuardResult = true;
    for (const guard of guards) {
      answer = await resolveResult(runInInjectionContext(injector, () => guard(route, state)));
      if (answer !== true) break;
    }
    return answer;
  };
}

export { sequentialGuards as sequentialGuard };

function resolveResult(answer: MaybeAsync<GuardResult>): GuardResult | Promise<GuardResult> {
  return isObservable(answer) ? firstValueFrom(answer) : answer;
}
