import { type Names, nameIn, namesOf } from '../texts/names.ts';

/** Why a ticket isn't taken. Clients know some of the codes and word their parameters anew. */
export interface Refusal {
  readonly messageCode: number;
  /** "{0}" stands for the first parameter. */
  readonly text: Names;
  readonly params: readonly (string | number)[];
  /** What is wrong with each match, by its code. */
  readonly byMatch?: ReadonlyMap<number, readonly Refusal[]>;
}

const refusal =
  (messageCode: number, ...names: Parameters<typeof namesOf>) =>
  (...params: readonly (string | number)[]): Refusal => ({ messageCode, text: namesOf(...names), params });

export const REFUSALS = {
  unreadable: refusal(10301, 'Tiket nije ispravan.', 'The ticket is not valid.', 'Тикетот не е исправен.'),
  loggedOut: refusal(
    10302,
    'Prijavite se da biste uplatili tiket.',
    'Log in to pay in a ticket.',
    'Најавете се за да уплатите тикет.',
  ),
  blocked: refusal(
    10303,
    'Vaš nalog trenutno ne može da uplaćuje tikete.',
    'Your account cannot pay in tickets at the moment.',
    'Вашата сметка моментално не може да уплаќа тикети.',
    'Vaš nalog trenutno ne može uplaćivati tikete.',
  ),
  tooManyMatches: refusal(
    10310,
    'Na tiketu može biti najviše {0} utakmica.',
    'A ticket can hold {0} matches at the most.',
    'На тикетот може да има најмногу {0} натпревари.',
  ),
  tooManyCombinations: refusal(
    10311,
    'Tiket može imati najviše {0} kombinacija.',
    'A ticket can have {0} combinations at the most.',
    'Тикетот може да има најмногу {0} комбинации.',
  ),
  /** The stake and the limit that it breaks. */
  stakeTooLow: refusal(
    1019,
    'Uplata od {0} je manja od najmanje dozvoljene: {1}.',
    'A stake of {0} is below the lowest allowed: {1}.',
    'Уплатата од {0} е помала од најмалата дозволена: {1}.',
  ),
  stakeTooHigh: refusal(
    1019,
    'Uplata od {0} je veća od najveće dozvoljene: {1}.',
    'A stake of {0} is above the highest allowed: {1}.',
    'Уплатата од {0} е поголема од најголемата дозволена: {1}.',
  ),
  noMoney: refusal(
    10355,
    'Na računu nema dovoljno novca.',
    'There is not enough money in your account.',
    'На сметката нема доволно пари.',
  ),
  noGift: refusal(
    10356,
    'Poklon ne važi za ovaj tiket.',
    'Your gift is not good for this ticket.',
    'Подарокот не важи за овој тикет.',
  ),
  shopsClosed: refusal(
    10340,
    'Do početka prve utakmice nijedno uplatno mesto nije otvoreno.',
    'No shop is open before the first match begins.',
    'До почетокот на првиот натпревар ниедно уплатно место не е отворено.',
    'Do početka prve utakmice nijedno uplatno mjesto nije otvoreno.',
  ),
  /** Of these four the second parameter is the code of the match. */
  tooMuchOnMatch: refusal(
    10332,
    'Na utakmicu {1} možete ukupno uložiti najviše {0}.',
    'You can stake {0} at the most on the match {1}, all tickets together.',
    'На натпреварот {1} можете вкупно да вложите најмногу {0}.',
  ),
  matchClosed: refusal(
    10336,
    'Utakmica {1} više nije u ponudi.',
    'The match {1} is no longer on offer.',
    'Натпреварот {1} повеќе не е во понудата.',
  ),
  matchTwice: refusal(
    10337,
    'Utakmica {1} može biti na tiketu samo jednom.',
    'The match {1} can be on a ticket only once.',
    'Натпреварот {1} може да биде на тикетот само еднаш.',
  ),
  tooManyTips: refusal(
    10493,
    'Na utakmicu {1} možete igrati najviše ovoliko tipova: {0}.',
    'On the match {1} this is the highest number of tips: {0}.',
    'На натпреварот {1} можете да играте најмногу олку типови: {0}.',
  ),
  oddClosed: refusal(
    1002,
    'Kvota trenutno nije u ponudi.',
    'The odd is not on offer at the moment.',
    'Квотата моментално не е во понудата.',
  ),
  /** The place of the match, its code, the odd as played, the odd as it is, and the code of the tip. */
  oddChanged: refusal(
    1003,
    'Kvota je promenjena sa {2} na {3}.',
    'The odd has changed from {2} to {3}.',
    'Квотата е променета од {2} на {3}.',
    'Kvota je promijenjena sa {2} na {3}.',
  ),
  /** What the operator has refused stays refused. */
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
    message: nameIn(text, language).replace(/\{(\d)\}/g, (_, place: string) => messageParams[Number(place)]!),
    messageCode,
    messageParams,
  };
}
