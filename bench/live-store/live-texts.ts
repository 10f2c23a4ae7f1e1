/**
 * Event texts of a busy evening: 300 live matches with 200 odds each, and a minute of changes. Apart from the
 * timestamps, they are the same in every run.
 */

const MATCHES = 300;
const NOW = Date.now();
const MESSAGES = 300;
const BETS_PER_MESSAGE = 80;
const RESULTS_PER_MESSAGE = 12;

/** The tip types of each market, and its lines. Ten tip types have no line, the others have several. */
const MARKETS: readonly (readonly [tipTypes: readonly number[], lines: readonly (string | undefined)[]])[] = [
  [[1, 2, 3], [undefined]],
  [[4, 5, 6], [undefined]],
  [[7, 8], [undefined]],
  [[9, 10], [undefined]],
  ...Array.from({ length: 6 }, (_, i): [number[], string[]] => [
    [200 + 2 * i, 201 + 2 * i],
    ['0.5', '1.5', '2.5', '3.5', '4.5', '5.5'],
  ]),
  ...Array.from({ length: 6 }, (_, i): [number[], string[]] => [
    [1300 + 3 * i, 1301 + 3 * i, 1302 + 3 * i],
    ['hcp=-2', 'hcp=-1', 'hcp=1', 'hcp=2'],
  ]),
  ...Array.from({ length: 5 }, (_, i): [number[], string[]] => [
    [2500 + 2 * i, 2501 + 2 * i],
    ['from=1,to=15', 'from=16,to=30', 'from=31,to=45', 'from=46,to=60'],
  ]),
  [
    [2601, 2602, 2603],
    ['goalnr=1', 'goalnr=2'],
  ],
];

const TEAMS = ['Železničar', 'Sloboda', 'Čukarički', 'Radnički', 'Vojvodina', 'Borac', 'Zrinjski', 'Vardar'];
const SPORTS = ['S', 'S', 'S', 'B', 'T', 'T', 'H', 'V', 'O', 'ES'];

let seed = 7;

function random(): number {
  seed = (seed * 48271) % 2147483647;
  return seed / 2147483647;
}

const odd = () => Math.round(100 + 900 * random() ** 3) / 100;
const matchCode = (match: number) => 10000 + match;

function bet(match: number, index: number, changedAt: number): object {
  const [tipTypes, line] = BETS[index]!;
  return {
    id: 734000000 + match * BETS.length + index,
    bc: 100 + index,
    mId: 5200000 + match,
    mc: matchCode(match),
    sv: line,
    st: 'U',
    d: random() < 0.03,
    lct: changedAt,
    om: Object.fromEntries(tipTypes.map((tipType) => [tipType, { ov: odd(), bpc: 40000 + tipType }])),
  };
}

const BETS = MARKETS.flatMap(([tipTypes, lines]) => lines.map((line) => [tipTypes, line] as const));

function header(match: number): object {
  const sport = SPORTS[match % SPORTS.length]!;
  return {
    id: 5200000 + match,
    r: 2026102,
    mc: matchCode(match),
    h: `${TEAMS[match % 8]} ${match}`,
    a: `${TEAMS[(match * 3 + 1) % 8]} ${match}`,
    lg: `Liga ${match % 60}`,
    lsv: match % 60,
    s: sport,
    sn: `Sport ${sport}`,
    ssv: SPORTS.indexOf(sport) + 1,
    kot: NOW - 1800000,
    ls: 'RUNNING',
    liv: true,
    lct: NOW - 60000,
    bri: 48000000 + match,
    eid: `BR_${match}`,
    ba: true,
    fd: 'BR',
    lid: 900 + (match % 60),
    gr: `1#Srbija#17#RS`,
    lsh: `L${match % 60}`,
  };
}

function result(match: number, changedAt: number): object {
  const score = () => Math.floor(random() * 4);
  const scores = () => ({
    CURRENT_SCORE: score(),
    FIRST_HALF: score(),
    FULLTIME_YC: score(),
    FULLTIME_CORNERS: score(),
  });
  return {
    mi: 5200000 + match,
    mc: matchCode(match),
    rt: 'LIVE',
    p: 'FIRST_HALF',
    pst: NOW - 1800000,
    cpm: 30,
    cm: 30,
    hs: scores(),
    as: scores(),
    lct: changedAt,
  };
}

export function initText(): string {
  const matches = Array.from({ length: MATCHES }, (_, match) => match);
  return JSON.stringify({
    liveSports: [...new Set(SPORTS)].map((sport, i) => ({ sport, sportSortValue: i + 1 })),
    liveHeaders: Object.fromEntries(matches.map((match) => [matchCode(match), header(match)])),
    liveBets: matches.flatMap((match) => BETS.map((_, index) => bet(match, index, NOW - 60000))),
    liveResults: Object.fromEntries(matches.map((match) => [matchCode(match), result(match, NOW - 60000)])),
  });
}

export function deltaTexts(): string[] {
  const match = () => Math.floor(random() * MATCHES);
  return Array.from({ length: MESSAGES }, (_, i) => {
    const changedAt = NOW + i * 200;
    return JSON.stringify({
      liveHeaders: i % 5 === 0 ? [{ ...header(match()), lct: changedAt }] : undefined,
      liveBets: Array.from({ length: BETS_PER_MESSAGE }, () =>
        bet(match(), Math.floor(random() * BETS.length), changedAt),
      ),
      liveResults: Array.from({ length: RESULTS_PER_MESSAGE }, () => result(match(), changedAt)),
    });
  });
}
