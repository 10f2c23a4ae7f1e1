/*
 * Defines the drafts of the gifts that users can be granted, in a form without id and dates. The
 * first gifts are built by a function, because one of them is tied to a league from the current
 * offer, while the gift for the promo code is a constant. A draft carries its choices as a list of
 * bonuses, which may be empty.
 */
import type { Offer } from '../offer/offer.ts';
import { type LocalizedText, localizedText } from '../texts/localized-text.ts';

/** A gift with texts in all languages. Its id and its dates are added when it is granted. */
export interface GiftDraft {
  /**
   * A plain string is for text that is the same in every language, such as a promo code.
   */
  readonly name: LocalizedText | string;
  readonly description: LocalizedText | string;
  readonly status?: 'ACTIVATED' | 'USED';
  readonly giftType: string;
  readonly giftCode?: string;
  readonly promoUrl?: string;
  readonly targetUrl?: string;
  /**
   * The three league fields belong together: the ticket gift below sets all of them or none.
   */
  readonly leagueId?: number;
  readonly leagueSport?: string;
  readonly leagueName?: LocalizedText;
  readonly amount?: number;
  readonly minTotalOdd?: number;
  /**
   * Required even for gifts without a choice, which have an empty list.
   */
  readonly bonuses: readonly GiftBonus[];
}

export interface GiftBonus {
  /**
   * Unique across all the first gifts, not just within one: they run from 1 to 6.
   */
  readonly id: number;
  readonly title: LocalizedText | string;
  readonly minDeposit?: number;
  /**
   * Is 0 where the bonus is a percentage or consists of free spins. The bonuses of a fixed amount
   * below repeat that amount as `maxBonus`.
   */
  readonly bonusAmount: number;
  readonly bonusPercent?: number;
  readonly maxBonus: number;
  readonly accountType: 'FB' | 'INTERNET';
  readonly freeSpins?: number;
  readonly fsCampaignId?: string;
}

/** Promo code with which every user gets a gift once. */
export const PROMO_CODE = 'KORVAN200';

/** One gift of every type. */
export function firstGifts(offer: Offer): readonly GiftDraft[] {
  // Takes the league of the first open match with sport "S". If there is none, `league` is
  // `undefined` and the ticket gift is created without league fields, so it isn't tied to a
  // league.
  const league = offer.open().find(({ sport }) => sport === 'S')?.league;
  // Shortens the three deposit bonuses, which differ only in id, title, smallest deposit and
  // percentage. The second, for example, gives 50 percent from a deposit of 2000, with the same
  // maximum of 5000 as the others.
  const bonus = (id: number, title: string, minDeposit: number, bonusPercent: number): GiftBonus => {
    return { id, title, minDeposit, bonusAmount: 0, bonusPercent, maxBonus: 5000, accountType: 'FB' };
  };
  return [
    {
      name: localizedText(
        'Bonus na poslednju uplatu',
        'Bonus on your last deposit',
        'Бонус на последната уплата',
      ),
      description: localizedText(
        'Što je uplata veća, bonus je bolji.',
        'The larger the deposit, the better the bonus.',
        'Колку е поголема уплатата, толку е подобар бонусот.',
      ),
      giftType: 'LD',
      bonuses: [bonus(1, '25%', 500, 25), bonus(2, '50%', 2000, 50), bonus(3, '100%', 10_000, 100)],
    },
    {
      name: localizedText('Tiket na naš račun', 'A ticket on us', 'Тикет на наша сметка'),
      description: localizedText(
        'Odigrajte tiket sa ukupnom kvotom od najmanje 3.',
        'Play a ticket with total odds of at least 3.',
        'Одиграјте тикет со вкупна квота од најмалку 3.',
      ),
      giftType: 'BT',
      amount: 200,
      minTotalOdd: 3,
      ...(league && { leagueId: league.id, leagueSport: 'S', leagueName: league.fullName }),
      bonuses: [],
    },
    {
      name: localizedText('Besplatna okretanja', 'Free spins', 'Бесплатни вртења'),
      description: localizedText(
        '20 okretanja u kazinu.',
        '20 spins in the casino.',
        '20 вртења во казиното.',
      ),
      status: 'ACTIVATED',
      giftType: 'FS',
      bonuses: [
        {
          id: 4,
          title: '20',
          bonusAmount: 0,
          maxBonus: 0,
          accountType: 'INTERNET',
          freeSpins: 20,
          fsCampaignId: 'FS-20',
        },
      ],
    },
    {
      name: localizedText('Dobro došli u kazino', 'Welcome to the casino', 'Добредојдовте во казиното'),
      description: localizedText(
        'Sami birate poklon.',
        'Choose your own gift.',
        'Сами го избирате подарокот.',
      ),
      giftType: 'CS',
      giftCode: 'WELCOME',
      promoUrl: '/info/welcome.html',
      targetUrl: '/info/welcome.html',
      bonuses: [
        {
          id: 5,
          title: localizedText('Novac', 'Money', 'Пари'),
          bonusAmount: 100,
          maxBonus: 100,
          accountType: 'INTERNET',
        },
        {
          id: 6,
          title: localizedText('Freebet', 'Free bet', 'Фрибет'),
          bonusAmount: 250,
          maxBonus: 250,
          accountType: 'FB',
        },
      ],
    },
  ];
}

/**
 * Unlike the ticket gift above, it has the same type and amount but no minimum odds and no league.
 * Its description is the code itself, so it needs no translation.
 */
export const PROMO_GIFT: GiftDraft = {
  name: localizedText('Poklon za kod', 'Gift for a code', 'Подарок за код'),
  description: PROMO_CODE,
  giftType: 'BT',
  amount: 200,
  bonuses: [],
};
