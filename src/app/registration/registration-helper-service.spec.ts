import { Location } from '@angular/common';
import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular/nav-controller';
import { provideTranslateService } from '@ngx-translate/core';
import { of, throwError } from 'rxjs';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { InAppBrowserService } from '../core/device/in-app-browser-service';
import { type Alert, OverlayService } from '../core/overlays/overlay-service';
import { UserInfoService } from '../core/user/user-info-service';
import { ViewTypeService } from '../core/view-type/view-type-service';
import { RegistrationService } from './signup/registration-service';
import { IdentityVerification } from './verification/identity-verification';
import { IncodeService } from './verification/incode-service';
import { AppNavigationRoutes } from '../routing/named-routes';
import { RegistrationHelperService } from './registration-helper-service';

const { FINISH_REGISTRATION, HOME, INCODE_VERIFICATION, LOGIN } = AppNavigationRoutes;

describe('RegistrationHelperService', () => {
  const activateAccount = vi.fn();
  let state: { identificationStatus: number | null; isIncodeEnabled: boolean; isMobile: boolean };
  let alerts: Alert[];
  /** The pages and popups that were opened. */
  let openedTargets: string[];
  const replaceState = vi.fn();
  let helper: RegistrationHelperService;

  beforeEach(() => {
    alerts = [];
    openedTargets = [];
    replaceState.mockClear();
    const recordOpened = (where: string) => void openedTargets.push(where);
    TestBed.configureTestingModule({
      providers: [
        provideTranslateService(),
        { provide: Location, useValue: { replaceState } },
        { provide: RegistrationService, useValue: { activateAccount } },
        { provide: IdentityVerification, useValue: { start: async () => recordOpened('popup') } },
        { provide: IncodeService, useValue: { isIncodeEnabled: () => state.isIncodeEnabled } },
        { provide: UserInfoService, useValue: { getIUserInfo: async () => state } },
        { provide: ViewTypeService, useValue: { isViewTypeMobile: () => state.isMobile } },
        { provide: InAppBrowserService, useValue: { openExternalLinkInApp: recordOpened } },
        { provide: NavController, useValue: { navigateForward: recordOpened, navigateBack: recordOpened } },
        {
          provide: OverlayService,
          useValue: { alert: async (options: Alert) => alerts.push(options) },
        },
      ],
    });
    helper = TestBed.inject(RegistrationHelperService);
  });

  it.each([
    [false, 4, true, `/${FINISH_REGISTRATION}`],
    [true, 2, false, `/${FINISH_REGISTRATION}`],
    [true, null, true, `/${INCODE_VERIFICATION}`],
    [true, 3, false, 'popup'],
  ])(
    'with identity checks: %s, the status %s, on mobile: %s, opens %s',
    async (isIncodeEnabled, identificationStatus, isMobile, next) => {
      state = { isIncodeEnabled, identificationStatus, isMobile };
      await helper.initRegistration();
      expect(openedTargets).toEqual([next]);
    },
  );

  /** Presses all buttons of the alert, and returns their names. */
  const press = ({ buttons, onConfirm }: Alert) =>
    (buttons ?? [{ text: 'OK', handler: onConfirm }]).map((button) => {
      if (typeof button === 'string') return button;
      void button.handler?.({});
      return button.text;
    });

  it.each([
    ['OK', 'https://shop.rs/a', ['OK'], ['https://shop.rs/a']],
    ['ERROR', 'https://shop.rs/a', ['OK'], ['https://shop.rs/a']],
    ['OK', 'javascript:alert(1)', ['global.cancel', 'header.login'], [`/${LOGIN}`]],
    ['OK', '//shop.rs', ['global.cancel', 'header.login'], [`/${LOGIN}`]],
    ['OK', null, ['global.cancel', 'header.login'], [`/${LOGIN}`]],
    ['ERROR', undefined, ['OK'], []],
  ])(
    'after an activation with the status %s and the return address "%s", offers %j',
    async (status, address, buttons, opened) => {
      await helper.activationAlert('Registration', 'Done', status, address);
      expect(replaceState.mock.calls).toEqual(status === 'OK' ? [[`/${HOME}`]] : []);
      expect(press(alerts[0]!)).toEqual(buttons);
      expect(openedTargets).toEqual(opened);
    },
  );

  it('activates the account with the code, and shows nothing if the request fails', async () => {
    activateAccount.mockReturnValueOnce(of({ vudoResponseStatus: 'ERROR', message: 'Wrong code' }));
    await helper.activationCodeDialog('Type it', 'id', 'em', 'https://shop.rs');
    const { onConfirm } = alerts[0]!;
    void onConfirm!({ code: ' 77 ' });
    await vi.waitFor(() => expect(alerts).toHaveLength(2));
    expect(activateAccount).toHaveBeenCalledExactlyOnceWith('id', 'em', '77');
    expect(alerts[1]).toMatchObject({ header: 'registration.dialog_title', subHeader: 'Wrong code' });
    press(alerts[1]!);
    expect(openedTargets).toEqual(['https://shop.rs']);

    activateAccount.mockReturnValue(throwError(() => new Error('offline')));
    void onConfirm!({ code: '78' });
    await new Promise((resolve) => setTimeout(resolve));
    expect(alerts).toHaveLength(2);
  });

  it('asks for the code again if it was wrong', async () => {
    activateAccount.mockReturnValueOnce(of({ vudoResponseStatus: 'ERROR', message: 'Wrong code' }));
    await helper.activationCodeDialog('Type it', 'id', 'em');
    void alerts[0]!.onConfirm!({ code: '77' });
    await vi.waitFor(() => expect(alerts).toHaveLength(2));
    press(alerts[1]!);
    expect(alerts[2]).toMatchObject({ message: 'Type it', inputs: [{ name: 'code' }] });
  });
});
