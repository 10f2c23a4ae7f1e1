import { TestBed } from '@angular/core/testing';
import { ActivatedRoute, type Routes, convertToParamMap } from '@angular/router';
import * as download from 'bundles/payments';
import { beforeEach, expect, it, vi } from 'vitest';
import { ANA, BORIS, setUpSession, settled } from '../../testing/session-fixture';
import { FrameModal } from '../core/device/frame-modal';

/** Pages without input fields. */
const WITHOUT_FIELDS = /^(AVoucher|GenerateTan|PayinBankAccount|TiziTransfer|UserPayments|VCash)Page/;
const PAGES = Object.entries<unknown>(download)
  .filter(([name]) => name.endsWith('Module') && !WITHOUT_FIELDS.test(name))
  .map(([name, routes]) => [name, (routes as Routes)[0]!] as const);

/** Response to every request: an empty list that also has the user's bank accounts in `data`. */
const ANSWER = Object.assign([], { data: [{ bankAccount: '160000000000000001' }] });

beforeEach(() => vi.spyOn(console, 'warn').mockReturnValue());

it.each(PAGES)(
  'keeps the input of a user, and clears it for the next user: %s',
  async (_name, { component, data = {} }) => {
    const [paramMap, queryParamMap] = [convertToParamMap({}), convertToParamMap({})];
    TestBed.configureTestingModule({
      providers: [
        { provide: FrameModal, useValue: {} },
        { provide: ActivatedRoute, useValue: { snapshot: { data, paramMap, queryParamMap } } },
      ],
    });
    const { settings, platform, userInfo } = setUpSession();
    settings.icParams = { enableCardPromoCode: 'true' };
    settings.parameterValueMap = {};
    const fixture = TestBed.createComponent(component!);
    const page: HTMLElement = fixture.nativeElement;
    const fields = () => [...page.querySelectorAll<HTMLInputElement>('input:not([type=file])')];
    const typed = () => fields().map(({ type, value, checked }) => (type === 'checkbox' ? checked : value));
    /** Some forms are filled with data of the user, which has to load first. */
    const arrive = async (user: typeof ANA) => {
      userInfo.iUserInfoData.next(user);
      for (let times = 0; times < 4; times++) {
        fixture.detectChanges();
        for (const request of platform.match(() => true)) if (!request.cancelled) request.flush(ANSWER);
        await settled();
      }
    };

    await arrive(ANA);
    const fresh = typed();
    expect(fresh).not.toEqual([]);
    for (const field of fields()) {
      if (field.type === 'checkbox') field.click();
      else field.value = '77';
      field.dispatchEvent(new Event('input'));
    }
    fixture.detectChanges();
    const filled = typed();
    expect(filled.filter((value, index) => value !== fresh[index])).toEqual(filled);
    // Every deposit updates the user's record.
    await arrive({ ...ANA });
    expect(typed()).toEqual(filled);
    await arrive(BORIS);
    expect(typed()).toEqual(fresh);
  },
);
