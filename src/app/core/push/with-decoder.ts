import type { Injector } from '@angular/core';
import { type OperatorFunction, concatMap, map } from 'rxjs';
import { clientPart } from '../start/client-parts';
import type { MessageUtilService } from './message-util-service';

/** Brings the decoder along with each value: it stays out of the first download, before which nothing is pushed. */
export function withDecoder<T>(injector: Injector): OperatorFunction<T, readonly [T, MessageUtilService]> {
  const decoder = clientPart(() => import('./message-util-service')).pipe(
    map((part) => injector.get(part.MessageUtilService)),
  );
  return concatMap((value: T) => decoder.pipe(map((messages) => [value, messages] as const)));
}
