import type { Injector } from '@angular/core';
import { type OperatorFunction, concatMap, map } from 'rxjs';
import { loadBundle } from '../start/load-bundle';
import type { MessageUtilService } from './message-util-service';

/**
 * Adds the lazy-loaded decoder to each value. It is not part of the first download, as nothing is pushed before
 * that has finished.
 */
export function withDecoder<T>(injector: Injector): OperatorFunction<T, readonly [T, MessageUtilService]> {
  const decoder = loadBundle(() => import('./message-util-service')).pipe(
    map((part) => injector.get(part.MessageUtilService)),
  );
  return concatMap((value: T) => decoder.pipe(map((messages) => [value, messages] as const)));
}
