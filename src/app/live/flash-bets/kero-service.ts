import { Service, inject } from '@angular/core';
import { BehaviorSubject, type Observable, combineLatest, map } from 'rxjs';
import { ParameterUtils } from '../../core/settings/parameter-utils';

/** The matches with flash bets, by the partner's name of their sport. */
export type KeroEventsMap = Readonly<Record<string, readonly unknown[]>>;

/** Knows which matches the partner for flash bets offers; null until he has said so. */
@Service()
export class KeroService {
  private readonly parameters = inject(ParameterUtils);
  private readonly liveEvents = new BehaviorSubject<KeroEventsMap | null>(null);
  private readonly prematchEvents = new BehaviorSubject<KeroEventsMap | null>(null);

  getLiveEventsUpdatedAsObservable(): Observable<KeroEventsMap | null> {
    return this.liveEvents.asObservable();
  }

  getPrematchEventsUpdatedAsObservable(): Observable<KeroEventsMap | null> {
    return this.prematchEvents.asObservable();
  }

  areEventsAvailableObservable(): Observable<boolean> {
    const hasSome = (events: KeroEventsMap | null) =>
      Object.values(events ?? {}).some(({ length }) => length);
    return combineLatest([this.liveEvents, this.prematchEvents]).pipe(map((lists) => lists.some(hasSome)));
  }

  /** The partner's name of a sport. */
  getKeroSport(sport: string): string | undefined {
    const pairs = this.parameters.getIcParameterValue('kero.sportMap')?.split('#') ?? [];
    return pairs.map((pair) => pair.trim().split(':')).find(([code]) => code === sport)?.[1];
  }
}
