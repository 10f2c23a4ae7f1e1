import type { Round } from './game-server.ts';

interface Settings {
  readonly credit: number;
  readonly stakes: readonly number[];
  readonly rounds: string;
  readonly symbols: readonly string[];
  readonly notPlayed: string;
  readonly repeats: string;
}

/**
 * Plays the rounds in the page of a game. Its source is copied there, so it can't use anything outside of
 * itself.
 */
export function playScript({ credit, stakes, rounds, symbols, notPlayed, repeats }: Settings): void {
  const find = (id: string) => document.getElementById(id) as HTMLButtonElement;
  const [reels, less, more, spin] = [find('reels'), find('less'), find('more'), find('spin')];
  let stakeIndex = 0;
  let isTurning = false;
  let roundNumber = 1;

  const show = (id: string, amount: number) =>
    (find(id).textContent = amount.toLocaleString('de', {
      minimumFractionDigits: 2,
      maximumFractionDigits: 2,
    }));
  const update = () => {
    show('credit', credit);
    show('stake', stakes[stakeIndex]!);
    less.disabled = stakeIndex === 0;
    more.disabled = stakeIndex === stakes.length - 1;
    spin.disabled = credit < stakes[stakeIndex]!;
  };
  const changeStake = (by: number) => {
    stakeIndex += by;
    update();
  };
  less.onclick = () => changeStake(-1);
  more.onclick = () => changeStake(1);

  const pause = (time: number) => new Promise((resolve) => setTimeout(resolve, time));
  const setReelClasses = (name: string) => {
    for (const reel of reels.children) reel.className = name;
  };
  /** Shows the symbols of one reel, and marks those that win. */
  const showReel = (i: number, { reels: symbolsByReel, symbols: winning }: Round) => {
    for (const [j, picture] of [...reels.children[i]!.querySelectorAll('img')].entries()) {
      const symbol = symbolsByReel[i]![j]!;
      picture.src = picture.src.replace(/\w+(?=\.svg)/, symbol);
      picture.alt = symbol;
      const isOnReelsBefore = symbolsByReel.slice(0, i).every((before) => before.includes(symbol));
      picture.className = winning.includes(symbol) && isOnReelsBefore ? 'wins' : '';
    }
  };
  /** Stops the reels one after the other. */
  const stopReels = async (round: Round) => {
    for (const [i, reel] of [...reels.children].entries()) {
      await pause(i ? 120 : 400);
      reel.className = '';
      showReel(i, round);
    }
    reels.className = round.win ? 'won' : '';
  };

  const requestRound = async (stake: number) => {
    const response = await fetch(`${rounds}/${roundNumber}`, { method: 'POST', body: String(stake) });
    const round = response.ok ? ((await response.json()) as Round) : null;
    roundNumber++;
    return round;
  };

  spin.onclick = async () => {
    const stake = stakes[stakeIndex]!;
    isTurning = true;
    find('error').textContent = '';
    [less, more, spin].forEach((button) => (button.disabled = true));
    reels.className = '';
    setReelClasses('turns');
    show('win', 0);
    show('credit', credit - stake);
    // If the response is lost, a second request with the same number returns the same round.
    const round = await requestRound(stake)
      .catch(() => requestRound(stake))
      .catch(() => null);
    if (round) {
      await stopReels(round);
      show('win', round.win);
      credit = round.credit;
      // Only pages that adjust their height show a list of rounds.
      const row = `${find('stake').textContent} → ${find('win').textContent}`;
      find('rounds')?.prepend(Object.assign(document.createElement('li'), { textContent: row }));
    } else {
      setReelClasses('');
      find('error').textContent = notPlayed;
    }
    isTurning = false;
    update();
    spin.focus();
  };

  // Messages from the page around the iframe, for some providers.
  addEventListener('message', ({ data }) => {
    if (data?.type === 'balanceChanged' && !isTurning) {
      credit = data.content.balance;
      update();
    } else if (data?.type === 'ticketRebet') find('error').textContent = repeats + data.content.ticket.id;
  });

  // Preloads the symbols, so that the reels show them at once.
  for (const symbol of symbols) new Image().src = `/external/games/symbols/${symbol}.svg`;
  show('win', 0);
  update();
}
