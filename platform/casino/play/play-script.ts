import type { Round } from './play-desk.ts';

interface Settings {
  readonly credit: number;
  readonly stakes: readonly number[];
  readonly rounds: string;
  readonly symbols: readonly string[];
  readonly notPlayed: string;
  readonly repeats: string;
}

/** Runs in the page of a game: stakes, turns the reels and shows what came. Uses nothing from around it. */
export function playScript({ credit, stakes, rounds, symbols, notPlayed, repeats }: Settings): void {
  const find = (id: string) => document.getElementById(id) as HTMLButtonElement;
  const [reels, less, more, spin] = [find('reels'), find('less'), find('more'), find('spin')];
  let chosen = 0;
  let isTurning = false;
  let number = 1;

  const show = (id: string, amount: number) =>
    (find(id).textContent = amount.toLocaleString('de', {
      minimumFractionDigits: 2,
      maximumFractionDigits: 2,
    }));
  const update = () => {
    show('credit', credit);
    show('stake', stakes[chosen]!);
    less.disabled = chosen === 0;
    more.disabled = chosen === stakes.length - 1;
    spin.disabled = credit < stakes[chosen]!;
  };
  const choose = (by: number) => {
    chosen += by;
    update();
  };
  less.onclick = () => choose(-1);
  more.onclick = () => choose(1);

  const pause = (time: number) => new Promise((resolve) => setTimeout(resolve, time));
  const stop = async (round: Round) => {
    for (const [i, reel] of [...reels.children].entries()) {
      await pause(i ? 120 : 400);
      reel.className = '';
      for (const [j, picture] of [...reel.querySelectorAll('img')].entries()) {
        const symbol = round.reels[i]![j]!;
        picture.src = picture.src.replace(/\w+(?=\.svg)/, symbol);
        picture.alt = symbol;
        // It wins as far as it stands on every reel from the first one on.
        const isInRow = round.reels.slice(0, i).every((before) => before.includes(symbol));
        picture.className = round.symbols.includes(symbol) && isInRow ? 'wins' : '';
      }
    }
    reels.className = round.win ? 'won' : '';
  };

  const play = async (stake: number) => {
    const answer = await fetch(`${rounds}/${number}`, { method: 'POST', body: String(stake) });
    const round = answer.ok ? ((await answer.json()) as Round) : null;
    number++;
    return round;
  };

  spin.onclick = async () => {
    const stake = stakes[chosen]!;
    isTurning = true;
    find('fault').textContent = '';
    [less, more, spin].forEach((button) => (button.disabled = true));
    reels.className = '';
    for (const reel of reels.children) reel.className = 'turns';
    show('win', 0);
    show('credit', credit - stake);
    // Whatever has become of an answer that is lost, the same number brings it again.
    const round = await play(stake)
      .catch(() => play(stake))
      .catch(() => null);
    if (round) {
      await stop(round);
      show('win', round.win);
      credit = round.credit;
      // Only what grows with its rounds lists them.
      const row = `${find('stake').textContent} → ${find('win').textContent}`;
      find('rounds')?.prepend(Object.assign(document.createElement('li'), { textContent: row }));
    } else {
      for (const reel of reels.children) reel.className = '';
      find('fault').textContent = notPlayed;
    }
    isTurning = false;
    update();
    spin.focus();
  };

  // Some are told by the page around them.
  addEventListener('message', ({ data }) => {
    if (data?.type === 'balanceChanged' && !isTurning) {
      credit = data.content.balance;
      update();
    } else if (data?.type === 'ticketRebet') find('fault').textContent = repeats + data.content.ticket.id;
  });

  // The reels need no second look for their drawings.
  for (const symbol of symbols) new Image().src = `/outside/games/symbols/${symbol}.svg`;
  show('win', 0);
  update();
}
