import type { Account } from '../../accounts/accounts.ts';
import { moneyText } from '../../accounts/amounts.ts';
import type { Edition } from '../../editions/edition.ts';
import { escapeHtml, htmlPage } from '../../http/html-page.ts';
import type { Reply } from '../../http/router.ts';
import { translate, localizedText } from '../../texts/localized-text.ts';
import type { PokerRoom } from './poker-room.ts';
import {
  type Tournament,
  type TournamentState,
  stateOf,
  tournamentsWithin,
  winnersOf,
} from './tournaments.ts';

const TEXTS = {
  title: localizedText('Poker soba', 'Poker room', 'Покер соба'),
  balance: localizedText('Na poker računu', 'In your poker account', 'На покер сметката'),
  enter: localizedText('Prijavi se', 'Enter', 'Пријави се'),
  entered: localizedText('Prijavljeni ste.', 'You are in.', 'Пријавени сте.'),
  players: localizedText('igrača', 'players', 'играчи'),
  announced: localizedText('Najavljen', 'Announced', 'Најавен'),
  open: localizedText('Prijavljivanje', 'Registration', 'Пријавување'),
  running: localizedText('U toku', 'Running', 'Во тек'),
  ended: localizedText('Završen', 'Ended', 'Завршен'),
  refused: localizedText(
    'Prijava nije uspela: nema dovoljno novca ili je turnir već počeo.',
    'You could not join: there is not enough money, or the tournament has started.',
    'Пријавата не успеа: нема доволно пари или турнирот веќе почна.',
    'Prijava nije uspjela: nema dovoljno novca ili je turnir već počeo.',
  ),
} satisfies Record<string, unknown> & Record<TournamentState, unknown>;

/** Page of the poker room: the user's balance there, tournaments to enter, and the winners of past ones. */
export function pokerPage(room: PokerRoom, account: Account, edition: Edition, isRefused: boolean): Reply {
  const language = edition.defaultLanguage;
  const now = Date.now();
  const textOf = (name: keyof typeof TEXTS) => translate(TEXTS[name], language);
  const sum = (hundredths: number) => moneyText(hundredths / 100, edition);
  const nameOf = (player: Account | string) =>
    typeof player === 'string' ? player : String(player.info['nickname']);

  const entryOf = (tournament: Tournament) => `<form method="post">
    <button class="button" name="hour" value="${tournament.hour}">
      ${textOf('enter')}: ${sum(tournament.buyin + tournament.entryfee)}
    </button>
  </form>`;
  const tournamentSection = (tournament: Tournament) => {
    const state = stateOf(tournament, now);
    const players = room.playersOf(tournament);
    const start = new Date(tournament.starttournament).toTimeString().slice(0, 5);
    const winners = state === 'ended' ? winnersOf(tournament, players) : [];
    const prizes = winners.map(
      ({ player, prize }) => `<li>${escapeHtml(nameOf(player))}: ${sum(prize)}</li>`,
    );
    const hasEntered = players.includes(account);
    return `<section>
      <h2>${start} ${tournament.name}</h2>
      <p>${textOf(state)}, ${players.length} ${textOf('players')}${hasEntered ? `. ${textOf('entered')}` : ''}</p>
      ${prizes.length ? `<ol>${prizes.join('')}</ol>` : ''}
      ${state === 'open' && !hasEntered ? entryOf(tournament) : ''}
    </section>`;
  };
  const tournaments = tournamentsWithin(-3, 5, now, room.lowestStake);
  return htmlPage(
    language,
    textOf('title'),
    `<p>${textOf('balance')}: <b>${sum(room.balanceOf(account)! * 100)}</b></p>
    ${isRefused ? `<p role="alert">${textOf('refused')}</p>` : ''}
    ${tournaments.map(tournamentSection).join('')}`,
  );
}
