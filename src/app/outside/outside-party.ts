import { inject } from '@angular/core';
import { NavigationStart, Router } from '@angular/router';
import { TranslateService } from '@ngx-translate/core';
import { filter } from 'rxjs';
import { AppSettings } from '../core/settings/app-settings';
import { ParameterUtils } from '../core/settings/parameter-utils';
import { UserInfoService } from '../core/user/user-info-service';
import { command, removeNodeById, showData } from './page-elements';
import { PARTIES, type PartyName } from './party-table';

type Texts<List extends readonly unknown[]> = { readonly [Place in keyof List]: string };
type Needed<P extends PartyName> = Texts<(typeof PARTIES)[P]['needs']>;

/** What every party's file builds on: its settings, and the ways to tell it something. */
export class OutsideParty {
  protected readonly settings = inject(AppSettings);
  protected readonly parameters = inject(ParameterUtils);
  protected readonly userInfo = inject(UserInfoService);
  protected readonly translate = inject(TranslateService);
  private readonly router = inject(Router);

  /** What the party needs, in the order of the table; null while anything of it is not set. */
  protected needed<P extends PartyName>(party: P): Needed<P> | null {
    const values = PARTIES[party].needs.map((need) => this.settingOf(need));
    return values.every((value) => !!value) ? (values as unknown as Needed<P>) : null;
  }

  protected property(name: string): string | undefined {
    return this.settings.properties?.[name] as string | undefined;
  }

  /** Where a party's library and pixels are served from. */
  protected outsideHost(party: string): string | undefined {
    return this.property(`outsideHost.${party}`);
  }

  protected vendorSetting(name: string): string {
    return this.property(`outsideTag.${name}`) ?? '';
  }

  /** The values go to the party's command function; an inert element with a fixed id shows them in the page. */
  protected event(id: string, commandName: string, ...values: unknown[]): void {
    showData('head end', id, values);
    command(commandName, ...values);
  }

  protected removeWhen(enabledBy: string, ids: readonly string[]): void {
    if (this.property(enabledBy)) ids.forEach(removeNodeById);
  }

  protected atEveryNavigation(remove: () => void): void {
    this.router.events.pipe(filter((event) => event instanceof NavigationStart)).subscribe(remove);
  }

  private settingOf(need: string): string | null | undefined {
    const [kind, name = ''] = need.split(' ');
    if (kind === 'parameter') return this.parameters.getIcParameterValue(name);
    return kind === 'host' ? this.outsideHost(name) : this.property(name);
  }
}

/** Each party's file adds its operations to such a class: `ScriptLoaderService` is made of them all. */
// eslint-disable-next-line @typescript-eslint/no-explicit-any -- a mixin's constructor must take anything
export type PartyClass = new (...values: any[]) => OutsideParty;
