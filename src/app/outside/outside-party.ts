import { NavigationStart, type Router } from '@angular/router';
import type { TranslateService } from '@ngx-translate/core';
import { type Subject, filter } from 'rxjs';
import type { VudoApi } from '../core/requests/vudo-api';
import type { AuthStateService } from '../core/session/auth-state-service';
import type { AppSettings } from '../core/settings/app-settings';
import type { ParameterUtils } from '../core/settings/parameter-utils';
import type { UserInfoService } from '../core/user/user-info-service';
import { removeNodeById } from './page-elements';

/** What the functions of an outside party read of the client, at their own moment. */
export interface Surroundings {
  readonly api: VudoApi;
  readonly authState: AuthStateService;
  /** Their instance parameters hold the properties, too. */
  readonly parameters: ParameterUtils;
  readonly router: Router;
  readonly settings: AppSettings;
  readonly translate: TranslateService;
  readonly userInfo: UserInfoService;
  /** Who waits for the script of a party hears here that it has run. */
  readonly loaded: Readonly<Record<'dga' | 'gtm' | 'oddin', Subject<boolean>>>;
}

/** The same with the settings that the party can't do without, by the names that its row gives them. */
export type With<Name extends string> = Surroundings & Readonly<Record<Name, string>>;

/** A setting by the name under which functions get it. While one of them is not set, the party stays out. */
export type Needs<Name extends string> = Readonly<Record<Name, string>>;

export function removeWhen({ parameters }: Surroundings, enabledBy: string, ids: readonly string[]): void {
  if (parameters.getIcParameterValue(enabledBy)) ids.forEach(removeNodeById);
}

export function atEveryNavigation({ router }: Surroundings, remove: () => void): void {
  router.events.pipe(filter((event) => event instanceof NavigationStart)).subscribe(remove);
}
