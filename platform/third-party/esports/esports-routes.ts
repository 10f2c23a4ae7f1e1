/*
 * Connects the esports iframe with the platform: it delivers the scripts and the page, translates
 * texts, lists matches and takes bets. The page loads its words first, starts `esportsSite` with
 * them, then polls for matches and posts tickets. Bets go through the same `payIns` as the
 * platform's own, so this code only translates between the two formats. Every JSON answer with
 * texts follows the `language` parameter.
 */
import { scriptReply } from '../../http/browser-script.ts';
import { htmlReply } from '../../http/html-page.ts';
import type { Router } from '../../http/router.ts';
import type { Platform } from '../../platform.ts';
import { REFUSALS, messageOf } from '../../tickets/refusals.ts';
import { slipOf } from '../../tickets/slip.ts';
import { type LocalizedText, translate, localizedText, translateAll } from '../../texts/localized-text.ts';
import { esportsMatches } from './esports-offer.ts';
import { esportsScript } from './esports-script.ts';
import { esportsSite } from './esports-site.ts';
import { ESPORTS_STYLE } from './esports-style.ts';

/**
 * The keys must match the `words` that `esportsSite` expects, since the whole object is sent to
 * it.
 */
const WORDS = {
  live: localizedText('Uživo', 'Live', 'Во живо'),
  upcoming: localizedText('Uskoro', 'Upcoming', 'Наскоро'),
  back: localizedText('Svi mečevi', 'All matches', 'Сите натпревари'),
  stake: localizedText('Ulog', 'Stake', 'Влог'),
  pay: localizedText('Uplati', 'Place bet', 'Уплати'),
  logIn: localizedText(
    'Prijavite se da biste uplatili tiket.',
    'Log in to place a bet.',
    'Најавете се за да уплатите тикет.',
  ),
  none: localizedText(
    'Trenutno nema mečeva.',
    'There are no matches right now.',
    'Моментално нема натпревари.',
  ),
  failed: localizedText(
    'Nema odgovora. Pokušajte ponovo: isti tiket se uplaćuje samo jednom.',
    'No response. Try again: the same bet is placed only once.',
    'Нема одговор. Обидете се повторно: истиот тикет се уплатува само еднаш.',
  ),
} as const;
/**
 * Ends with a space because the ticket code is appended directly.
 */
const BET_PLACED: LocalizedText = localizedText(
  'Tiket je uplaćen: ',
  'The bet is placed: ',
  'Тикетот е уплатен: ',
);
const BET_PENDING: LocalizedText = localizedText(
  'Operater razmatra tiket: ',
  'The operator is reviewing the bet: ',
  'Операторот го разгледува тикетот: ',
);

/**
 * Stands in for the esports provider: its script, the iframe that this creates, and the bets in it, which the
 * operator accepts and settles like all others. The iframe first sends the messages in `first-messages.json`, so
 * a fault for that path simulates invalid messages.
 */
export function registerEsports(external: Router, platform: Platform): void {
  const { edition, live, liveEvents, offer, payIns, sessions } = platform;
  const esports = external.withPrefix('/esports');
  esports.get('/frame.js', () => scriptReply(esportsScript));
  esports.get('/site', () => htmlReply(PAGE));
  esports.get('/first-messages.json', () => []);
  esports.get('/words.json', ({ query }) => ({
    lowestStake: edition.lowestStake,
    words: translateAll(WORDS, languageOf(query)),
  }));
  esports.get('/matches.json', ({ query }) => {
    // Advances the live events before the matches are read, so that each poll sees the current
    // state.
    liveEvents.step();
    return esportsMatches(offer, live, languageOf(query));
  });
  esports.post('/tickets.json', (exchange) => {
    const language = languageOf(exchange.query);
    const account = sessions.accountOf(exchange);
    const slip = slipOf(exchange.body);
    // Nothing is paid in without both an account and a readable slip. If both are missing, the
    // answer is the one for a logged-out user.
    if (!account || !slip) {
      return messageOf(account ? REFUSALS.unreadable() : REFUSALS.loggedOut(), language);
    }
    // No changes are accepted on the player's behalf, because this request carries no such
    // consent.
    const ticket = payIns.payIn(account, slip, { isFreeBet: false, acceptsChanges: false });
    // A refusal is recognised by its `messageCode`. The answer then has to lack `ticketId`, since
    // the iframe takes that field as the sign of success.
    if ('messageCode' in ticket) return messageOf(ticket, language);
    const { code, state } = ticket;
    // A ticket in any state other than `open` is announced as still under review.
    return {
      ticketId: code,
      message: `${translate(state === 'open' ? BET_PLACED : BET_PENDING, language)}${code}`,
    };
  });
}

/** The provider uses one code, "srl", for all variants of Serbian. */
const languageOf = (query: URLSearchParams) => query.get('language')?.replace('srl', 'sr') ?? 'sr';

/**
 * Putting `esportsSite` into the template inserts its source text, which becomes the callback that
 * receives the parsed `words.json`. The language comes from the name that `esportsScript` gives
 * the iframe; a page opened directly has none and uses `srl`. The relative addresses resolve next
 * to `/esports/site`.
 */
const PAGE = `<!doctype html>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<title>Esports</title>
<style>${ESPORTS_STYLE}</style>
<main></main>
<script>
  const language = JSON.parse(window.name || '{}').language ?? 'srl';
  fetch('words.json?language=' + language).then((answer) => answer.json()).then(${esportsSite});
</script>`;
