import { TestBed } from '@angular/core/testing';
import { MenuController } from '@ionic/angular/menu-controller';
import { provideTranslateService } from '@ngx-translate/core';
import { BehaviorSubject, EMPTY, Subject } from 'rxjs';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { slipOf } from '../../../testing/slip-fixture';
import type { Gift } from '../../account/promotions/gift';
import { LoginHandlerService } from '../../account/login/login-handler-service';
import { VibrationService } from '../../core/device/vibration-service';
import { OverlayService } from '../../core/overlays/overlay-service';
import { AuthService } from '../../core/session/auth-service';
import { AuthStateService } from '../../core/session/auth-state-service';
import { LoginService } from '../../core/session/login-service';
import { AppSettings } from '../../core/settings/app-settings';
import { UserInfoService } from '../../core/user/user-info-service';
import { AmlService } from '../../registration/aml/aml-service';
import { RegistrationHelperService } from '../../registration/registration-helper-service';
import { TicketService } from '../ticket-service';
import { TicketFooter } from './ticket-footer';

const ANA = { uuid: 'u-ana' };

describe('TicketFooter', () => {
  const done: string[] = [];
  const note = (name: string) => vi.fn(() => Promise.resolve(void done.push(name)));
  let user: object | null;
  let isAuthenticated: boolean;
  let isConfirmed: boolean;
  let hasOpenHits: boolean;
  let gift: BehaviorSubject<Partial<Gift> | null>;
  let paid: Subject<void>;
  let slips: Subject<null>;
  const ticket = Object.assign(slipOf(100, [{ matches: [2, 3] }]), {
    maxOdd: 6,
    minOdd: 6,
    noOfCombinations: 1,
    winTaxValue: { min: 30, max: 30 },
  });
  const saveTicket = vi.fn();
  const payInChange = vi.fn();
  const calculateNumberOfCombinations = vi.fn(() => void (ticket.maxWin = 0));

  beforeEach(() => {
    done.length = 0;
    Object.assign(ticket, { payin: 100, maxWin: 355.71, giftUuid: null });
    [user, isAuthenticated, isConfirmed, hasOpenHits] = [ANA, true, true, false];
    [gift, paid] = [new BehaviorSubject<Partial<Gift> | null>(null), new Subject()];
    slips = new Subject();
    saveTicket.mockReset();
    payInChange.mockReset();
    const tickets = {
      getTicket: () => ticket,
      getAutoAcceptLiveOddChange: () => true,
      getTicketGiftAsObservable: () => gift,
      getTicketGift: () => gift.value,
      getTicketPayedInSuccessfully: () => paid,
      getTicketTipChangedObservable: () => slips,
      getTicketCopiedObservable: () => EMPTY,
      hasGift: () => !!gift.value,
      hasLiveTip: () => false,
      hasEmptyHits: () => hasOpenHits,
      isSystemSelected: () => hasOpenHits,
      saveTicketInProgress: false,
      saveTicket,
      payInChange,
      clearGiftStake: () => void (ticket.payin = null),
      calculateNumberOfCombinations,
    };
    TestBed.configureTestingModule({
      providers: [
        provideTranslateService(),
        { provide: TicketService, useValue: tickets },
        { provide: AuthStateService, useValue: { isAuthenticated: () => isAuthenticated } },
        {
          provide: UserInfoService,
          useValue: { getIUserInfo: async () => user, getUSerInfoSubs: () => new BehaviorSubject(user) },
        },
        { provide: AuthService, useValue: { isSameUser: async () => isConfirmed } },
        { provide: OverlayService, useValue: { toast: note('message') } },
        { provide: LoginService, useValue: {} },
        { provide: RegistrationHelperService, useValue: { initRegistration: note('registration') } },
        { provide: LoginHandlerService, useValue: { openLogin: note('login') } },
        { provide: AmlService, useValue: { openAMLPopup: note('questionnaire') } },
        { provide: MenuController, useValue: { close: note('close') } },
        { provide: VibrationService, useValue: { vibrateCustom: vi.fn() } },
      ],
    });
    TestBed.inject(AppSettings).properties = { instanceCode: 'kormk' };
    TestBed.inject(AppSettings).icParams = { showAMLConsentPopup: 'true' };
  });

  const open = async () => {
    const fixture = TestBed.createComponent(TicketFooter);
    await fixture.whenStable();
    const element: HTMLElement = fixture.nativeElement;
    const button = (text: string) =>
      [...element.querySelectorAll('button')].find(({ textContent }) => textContent.includes(text));
    const tap = async (text: string) => {
      button(text)!.click();
      await fixture.whenStable();
    };
    return { element, button, tap };
  };

  it.each([
    ['a user', ANA, true, []],
    ['a guest', null, false, ['close', 'login']],
    [
      'a user with an unfinished registration',
      { ...ANA, registrationStatus: 0 },
      false,
      ['registration', 'close'],
    ],
    ['a user with an open questionnaire', { ...ANA, amlBlocked: true }, true, ['questionnaire']],
  ])('opens the missing step before the bet of %s', async (_, record, hasSession, steps) => {
    [user, isAuthenticated] = [record, hasSession];
    const { tap } = await open();
    await tap('place_bet');
    expect(done).toEqual(steps);
    expect(saveTicket).toHaveBeenCalledTimes(steps.length ? 0 : 1);
  });

  it('shows an error and keeps the slip if the user of the session cannot be confirmed', async () => {
    isConfirmed = false;
    const { tap } = await open();
    await tap('place_bet');
    expect([done, saveTicket.mock.calls]).toEqual([['message'], []]);
  });

  it('pays in only once, even if the buttons are tapped quickly', async () => {
    const { button } = await open();
    const [play, free] = [button('place_bet')!, button('FREEBET')!];
    play.click();
    play.click();
    free.click();
    await vi.waitFor(() => expect(saveTicket).toHaveBeenCalled());
    expect(saveTicket.mock.calls).toEqual([[false, true, false, null, false]]);
  });

  it('does not pay in if the slip changes right after the tap', async () => {
    const { tap } = await open();
    const tapped = tap('place_bet');
    ticket.lastUpdateTmstmp++;
    await tapped;
    expect(saveTicket).not.toHaveBeenCalled();
    await tap('place_bet');
    expect(saveTicket).toHaveBeenCalledOnce();
  });

  it('pays the stake with a gift until the ticket is paid in', async () => {
    gift.next({ amount: 200 });
    const { button, tap } = await open();
    await tap('gift_ticket');
    expect(payInChange).toHaveBeenLastCalledWith(200, gift.value);
    gift.next({ amount: 300 });
    await vi.waitFor(() => expect(payInChange).toHaveBeenLastCalledWith(300, gift.value));
    expect(button('FREEBET')!.disabled).toBe(true);
    await tap('place_bet');
    expect(saveTicket).toHaveBeenLastCalledWith(false, true, false, null, true);
    paid.next();
    await tap('place_bet');
    expect(saveTicket).toHaveBeenLastCalledWith(false, true, false, null, false);
  });

  it('sets the stake of a gift first if the gift and the bet are tapped at the same moment', async () => {
    const stakes: unknown[] = [];
    payInChange.mockImplementation((stake: number) => void (ticket.payin = stake));
    saveTicket.mockImplementation(() => void stakes.push(ticket.payin));
    gift.next({ amount: 200 });
    const { button } = await open();
    button('gift_ticket')!.click();
    button('place_bet')!.click();
    await vi.waitFor(() => expect(stakes).toEqual([200]));
  });

  it.each(['before the tap', 'right after it'])(
    'does not charge the user for the stake of a gift that another tab uses %s',
    async (moment) => {
      gift.next({ amount: 200 });
      const { button, tap } = await open();
      await tap('gift_ticket');
      ticket.payin = 200;
      if (moment === 'right after it') button('place_bet')!.click();
      gift.next(null);
      await vi.waitFor(() => expect(ticket.payin).toBeNull());
      expect(saveTicket).not.toHaveBeenCalled();
    },
  );

  it('keeps using the gift if the slip from another tab still has its stake', async () => {
    gift.next({ amount: 100 });
    const { tap } = await open();
    await tap('gift_ticket');
    for (const stake of [100, 50]) {
      ticket.payin = stake;
      slips.next(null);
      await tap('place_bet');
    }
    expect(saveTicket.mock.calls.map((call) => call.at(-1))).toEqual([true, false]);
  });

  it('restores the use of the gift that is stored on the slip', async () => {
    ticket.giftUuid = 'first';
    for (const uuid of ['first', 'second']) {
      gift.next({ uuid, amount: 100 });
      const { tap } = await open();
      await tap('place_bet');
    }
    expect(saveTicket.mock.calls.map((call) => call.at(-1))).toEqual([true, false]);
  });

  it('shows the payout after tax', async () => {
    const { button } = await open();
    expect(button('place_bet')!.textContent).toMatch(/- profile_t_history.tax\s+355.71/);
  });

  it('shows no payout without a stake, and lets the pay-in ask for one', async () => {
    const { element, button, tap } = await open();
    const field = element.querySelector<HTMLInputElement>('input[inputmode]')!;
    field.value = '';
    field.dispatchEvent(new Event('input'));
    expect(ticket.payin).toBeNull();
    expect(calculateNumberOfCombinations).toHaveBeenCalled();
    await tap('place_bet');
    expect(button('place_bet')!.textContent).not.toContain('payout');
    expect(saveTicket).toHaveBeenCalled();
  });

  it('shows no payout until the hits of a system are chosen', async () => {
    hasOpenHits = true;
    const { button } = await open();
    expect(button('place_bet')!.textContent).not.toContain('355.71');
  });
});
