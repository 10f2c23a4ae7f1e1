import { type LocalizedText, translate, localizedText } from '../texts/localized-text.ts';

/** Reason why a bet is refused. For some codes, clients write their own text from the parameters. */
export interface Refusal {
  readonly messageCode: number;
  /** "{0}" is replaced by the first parameter. "{0:odd}" formats it as an odd. */
  readonly text: LocalizedText;
  readonly params: readonly (string | number)[];
  /** Reasons for each match, by match code. */
  readonly byMatch?: ReadonlyMap<number, readonly Refusal[]>;
}

function refusal(messageCode: number, ...names: Parameters<typeof localizedText>) {
  const text = localizedText(...names);
  const create = (...params: readonly (string | number)[]): Refusal => ({ messageCode, text, params });
  return Object.assign(create, { messageCode });
}

export const REFUSALS = {
  unreadable: refusal(10301, 'Tiket nije ispravan.', 'The ticket is not valid.', 'Тикетот не е исправен.'),
  loggedOut: refusal(
    10302,
    'Prijavite se da biste uplatili tiket.',
    'Log in to place your bet.',
    'Најавете се за да уплатите тикет.',
  ),
  blocked: refusal(
    10303,
    'Vaš nalog trenutno ne može da uplaćuje tikete.',
    'Your account cannot place bets at the moment.',
    'Вашата сметка моментално не може да уплаќа тикети.',
    'Vaš nalog trenutno ne može uplaćivati tikete.',
  ),
  tooManyMatches: refusal(
    10310,
    'Na tiketu može biti najviše {0} parova.',
    'A ticket can have at most {0} picks.',
    'На тикетот може да има најмногу {0} парови.',
  ),
  tooManyCombinations: refusal(
    10311,
    'Tiket može imati najviše {0} kombinacija.',
    'A ticket can have at most {0} combinations.',
    'Тикетот може да има најмногу {0} комбинации.',
  ),
  /** Parameters: the stake and the limit. */
  stakeTooLow: refusal(
    1019,
    'Ulog od {0} je manji od najmanjeg dozvoljenog: {1}.',
    'A stake of {0} is below the lowest allowed: {1}.',
    'Влогот од {0} е помал од најмалиот дозволен: {1}.',
  ),
  stakeTooHigh: refusal(
    1019,
    'Ulog od {0} je veći od najvećeg dozvoljenog: {1}.',
    'A stake of {0} is above the highest allowed: {1}.',
    'Влогот од {0} е поголем од најголемиот дозволен: {1}.',
  ),
  noMoney: refusal(
    10355,
    'Na računu nema dovoljno novca.',
    'There is not enough money in your account.',
    'На сметката нема доволно пари.',
  ),
  limit: refusal(
    10357,
    'Dostigli ste ograničenje koje ste sami postavili.',
    'You have reached the limit that you have set.',
    'Го достигнавте ограничувањето што сами го поставивте.',
  ),
  noGift: refusal(
    10356,
    'Poklon ne važi za ovaj tiket.',
    'Your gift cannot be used for this ticket.',
    'Подарокот не важи за овој тикет.',
  ),
  shopsClosed: refusal(
    10340,
    'Do početka prve utakmice nijedno uplatno mesto nije otvoreno.',
    'No shop is open before the first match begins.',
    'До почетокот на првиот натпревар ниедно уплатно место не е отворено.',
    'Do početka prve utakmice nijedno uplatno mjesto nije otvoreno.',
  ),
  /** From here to `oddClosed`, the second parameter is the match code. */
  tooMuchOnMatch: refusal(
    10332,
    'Na meč {1} možete ukupno uložiti najviše {0}.',
    'You can stake at most {0} on match {1} across all tickets.',
    'На натпреварот {1} можете вкупно да вложите најмногу {0}.',
  ),
  matchClosed: refusal(
    10336,
    'Meč {1} više nije u ponudi.',
    'Match {1} is no longer available.',
    'Натпреварот {1} повеќе не е во понудата.',
  ),
  matchTwice: refusal(
    10337,
    'Meč {1} može biti na tiketu samo jednom.',
    'Match {1} can be on a ticket only once.',
    'Натпреварот {1} може да биде на тикетот само еднаш.',
  ),
  tooManyTips: refusal(
    10493,
    'Na meč {1} možete igrati najviše ovoliko tipova: {0}.',
    'The maximum number of picks for match {1} is {0}.',
    'На натпреварот {1} можете да играте најмногу олку типови: {0}.',
  ),
  oddClosed: refusal(
    1002,
    'Kvota trenutno nije u ponudi.',
    'These odds are not available at the moment.',
    'Квотата моментално не е во понудата.',
  ),
  /** Parameters: position of the match, match code, odd on the slip, current odd, tip code. */
  oddChanged: refusal(
    1003,
    'Kvota je promenjena sa {2:odd} na {3:odd}.',
    'The odds have changed from {2:odd} to {3:odd}.',
    'Квотата е променета од {2:odd} на {3:odd}.',
    'Kvota je promijenjena sa {2:odd} na {3:odd}.',
  ),
  /** Also the answer if a ticket that the operator has refused is sent again. */
  byOperator: refusal(
    10320,
    'Uplata tiketa je odbijena.',
    'Your ticket was refused.',
    'Уплатата на тикетот е одбиена.',
  ),
};

export interface RefusalMessage {
  readonly message: string;
  readonly messageCode: number;
  readonly messageParams: readonly string[];
}

export function messageOf({ messageCode, text, params }: Refusal, language: string): RefusalMessage {
  const messageParams = params.map(String);
  return {
    message: translate(text, language).replace(/\{(\d)(:odd)?\}/g, (_, index: string, isOdd?: string) => {
      const param = messageParams[Number(index)]!;
      return isOdd ? oddText(Number(param)) : param;
    }),
    messageCode,
    messageParams,
  };
}

/** Higher odds have fewer decimals: 1.85, 12.5, 150. */
function oddText(odd: number): string {
  if (odd < 10) return odd.toFixed(2);
  return odd.toFixed(odd < 100 ? 1 : 0);
}
