import { NavigationStart, type Router } from '@angular/router';
import type { TranslateService } from '@ngx-translate/core';
import { type Subject, filter } from 'rxjs';
import type { VudoApi } from '../core/requests/vudo-api';
import type { AuthStateService } from '../core/session/auth-state-service';
import type { AppSettings } from '../core/settings/app-settings';
import type { ParameterUtils } from '../core/settings/parameter-utils';
import type { UserInfoService } from '../core/user/user-info-service';
import { removeNodeById } from './page-elements';

/** What the functions of third parties can read from the client when they run. */
export interface PartyContext {
  readonly api: VudoApi;
  readonly authState: AuthStateService;
  /** Its instance parameters include the platform's properties. */
  readonly parameters: ParameterUtils;
  readonly router: Router;
  readonly settings: AppSettings;
  readonly translate: TranslateService;
  readonly userInfo: UserInfoService;
  /** Emit when the script of that party has loaded. */
  readonly loaded: Readonly<Record<'dga' | 'gtm' | 'oddin', Subject<boolean>>>;
}

/** `PartyContext` plus the settings that the party requires, under the names from its row in `party-table.ts`. */
export type ContextWith<Name extends string> = PartyContext & Readonly<Record<Name, string>>;

/** Required settings by the names that the party's functions use. If one is not set, the party is not loaded. */
export type RequiredSettings<Name extends string> = Readonly<Record<Name, string>>;

export function removeIfConfigured(
  { parameters }: PartyContext,
  setting: string,
  ids: readonly string[],
): void {
  if (parameters.getIcParameterValue(setting)) ids.forEach(removeNodeById);
}

export function onNavigation({ router }: PartyContext, remove: () => void): void {
  router.events.pipe(filter((event) => event instanceof NavigationStart)).subscribe(remove);
}
