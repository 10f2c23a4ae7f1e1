/*
 * Answers whether a user may watch streams, and hands out video addresses and a token to those who
 * may. Every route applies the same check of the account's balance, on each request.
 */
import type { Account } from '../accounts/accounts.ts';
import { type Exchange, type Handler, reply } from '../http/router.ts';
import { providersOf } from '../offer/providers.ts';
import { videoStreamUrl } from '../third-party/video-stream/video-stream-routes.ts';
import type { Platform } from '../platform.ts';

const NOT_ALLOWED = 'Streams are only available to users with enough money for a bet';

/** Video streams of live matches, for users with enough money for a bet. */
export function registerStreams({ vudo, sessions, parameters, live }: Platform): void {
  // A balance equal to the minimum stake is enough. Without an account, the answer is no.
  const isAllowed = (account: Account | null) =>
    !!account && account.balance >= Number(parameters.valueFor(account, 'BET_MINIMALNA_UPLATA'));
  // Refusal is a regular answer here, with the status in the body, while the stream routes reply
  // with 403.
  vudo.get('/profile/isLiveStreamAllowed.json', (exchange) =>
    isAllowed(sessions.accountOf(exchange))
      ? { vudoResponseStatus: 'OK' }
      : { vudoResponseStatus: 'ERROR', message: NOT_ALLOWED },
  );

  const forViewers =
    (answer: (exchange: Exchange) => unknown): Handler =>
    (exchange) =>
      isAllowed(sessions.accountOf(exchange)) ? answer(exchange) : reply(403, { message: NOT_ALLOWED });
  /** Returns the video for a provider's match id, or `null` if that match isn't live. */
  const videoOf = (id: string | null) => {
    // Ids from the query are text, so the numeric one is converted. Of `externalId`, the part
    // after the first underscore counts: "x_123" matches "123". A missing id matches nothing.
    const isPlayed = live.all().some(({ match }) => {
      const { brMatchId, externalId } = providersOf(match);
      return id === String(brMatchId) || id === externalId.split('_')[1];
    });
    return isPlayed ? videoStreamUrl(id!) : null;
  };
  vudo.get(
    '/stream/m3u8.json',
    forViewers(({ query }) => ({ stream: { m3u8Uri: videoOf(query.get('matchId')) } })),
  );
  vudo.get(
    '/stream/feedConstruct/getStreamDetails.json',
    forViewers(({ query }) => ({ data: { url: videoOf(query.get('feedConstructId')) } })),
  );
  vudo.get(
    '/img/stream/token.json',
    forViewers(() => ({ imgHashedToken: 'signed-by-the-operator', tmstmp: Date.now() })),
  );
}
