import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular/nav-controller';
import { provideTranslateService } from '@ngx-translate/core';
import { of } from 'rxjs';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import type { IUserInfo } from '../../core/user/user-info';
import { ViewTypeService } from '../../core/view-type/view-type-service';
import { AppNavigationRoutes } from '../../routing/named-routes';
import { UserDialogs } from '../../shared-ui/user-dialogs';
import { IdentityVerification } from './identity-verification';
import { IncodeService } from './incode-service';
import { MissingProof } from './missing-proof';
import { VerificationAlert } from './verification-alert';

describe('MissingProof', () => {
  let isMobile: boolean;
  let answers: Record<'bank' | 'address', string | null>;
  /** All requests and everything that is shown, in order. */
  let log: string[];

  beforeEach(() => {
    log = [];
    const ask = (proof: 'bank' | 'address') => () => {
      log.push(`${proof}?`);
      return of(answers[proof]);
    };
    const incode = { isProofOfBankAccountRequired: ask('bank'), isProofOfAddressRequired: ask('address') };
    const open = async (_name: string, load: () => Promise<{ componentProps: { type: string } }>) =>
      void log.push(`popup ${(await load()).componentProps.type}`);
    TestBed.configureTestingModule({
      providers: [
        provideTranslateService(),
        { provide: IncodeService, useValue: incode },
        { provide: IdentityVerification, useValue: { start: () => log.push('identity') } },
        { provide: VerificationAlert, useValue: { show: (text: string) => log.push(text) } },
        { provide: ViewTypeService, useValue: { isViewTypeMobile: () => isMobile } },
        { provide: UserDialogs, useValue: { open } },
        { provide: NavController, useValue: { navigateForward: (path: string) => log.push(path) } },
      ],
    });
  });

  const { PROOF_OF_ADDRESS, PROOF_OF_BANK_ACCOUNT } = AppNavigationRoutes;
  const IN_PROGRESS = 'data_verification_in_progress';
  it.each([
    [4, 'Y', 'Y', 'MOBILE', ['identity']],
    [2, 'Y', 'Y', 'MOBILE', ['bank?', `/${PROOF_OF_BANK_ACCOUNT}`]],
    [2, 'Y', null, 'DESKTOP', ['bank?', 'popup proof-of-bank-account']],
    [2, 'IN_PROGRESS', 'Y', 'MOBILE', ['bank?', IN_PROGRESS]],
    [2, 'VALID', 'Y', 'MOBILE', ['bank?']],
    [null, null, 'Y', 'MOBILE', ['bank?', 'address?', `/${PROOF_OF_ADDRESS}`]],
    [null, '', 'Y', 'DESKTOP', ['bank?', 'address?', 'popup proof-of-address']],
    [null, null, 'IN_PROGRESS', 'DESKTOP', ['bank?', 'address?', IN_PROGRESS]],
    [null, null, 'VALID', 'DESKTOP', ['bank?', 'address?']],
    [null, null, null, 'DESKTOP', ['bank?', 'address?', 'identity']],
  ])(
    'with the identity %s, bank account "%s" and address "%s", opens the missing proof on %s',
    async (status, bank, address, viewType, expected) => {
      isMobile = viewType === 'MOBILE';
      answers = { bank, address };
      await TestBed.inject(MissingProof).askFor({
        identificationStatus: status,
        documentStatus: 0,
      } as IUserInfo);
      await vi.waitFor(() => expect(log).toEqual(expected));
    },
  );
});
