import type { Platform } from '../platform.ts';

/** The video streams of live matches are for players who could bet on them. */
export function registerStreams({ vudo, sessions, parameters }: Platform): void {
  vudo.get('/profile/isLiveStreamAllowed.json', (exchange) => {
    const account = sessions.accountOf(exchange);
    const { value: lowestStake } = parameters.valuesFor(account).parameterValueMap['BET_MINIMALNA_UPLATA']!;
    return account && account.balance >= Number(lowestStake)
      ? { vudoResponseStatus: 'OK' }
      : { vudoResponseStatus: 'ERROR', message: 'The streams are for players with money for a bet' };
  });
}
