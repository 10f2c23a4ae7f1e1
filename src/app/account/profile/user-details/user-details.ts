import { Component, computed, inject, resource } from '@angular/core';
import { rxResource } from '@angular/core/rxjs-interop';
import { RouterLink } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { BankAccountPipe } from '../../../core/pipes/bank-account-pipe';
import { responseOf, responseOrNull } from '../../../core/session/response-of';
import { LoginService } from '../../../core/session/login-service';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import type { IUserForm } from '../../../core/user/user-form';
import { AppNavigationRoutes } from '../../../routing/named-routes';
import { Failure } from '../../../shared-ui/failure/failure';
import { LoadingSpinner } from '../../../shared-ui/loading-spinner/loading-spinner';
import { BankAccountService } from '../../user/bank-account-service';
import { type CountryNames, UserDetailsService } from '../../user/user-details-service';
import { UserService } from '../../user/user-service';

/** The user's details, in the order in which they are shown. */
const DETAILS = [
  { text: 'profile.details_name', of: (form) => form.firstname },
  { text: 'profile.details_lastname', of: (form) => form.lastname },
  { text: 'profile.details_gender', of: (form) => form.gender },
  { text: 'profile.details_birth_date', of: birthDate },
  { text: 'profile.details_country', of: (form, countries) => countries[form.country ?? ''] ?? null },
  { text: 'profile.details_city', of: (form) => form.city },
  { text: 'profile.details_postal_code', of: (form) => form.zip },
  { text: 'profile.details_street', of: (form) => form.street },
  { text: 'profile.details_number', of: (form) => form.streetNumber },
  { text: 'profile.details_personal_id', of: (form) => form.idNumber },
  { text: 'profile.details_phone_number', of: (form) => form.phoneNumber },
] as const satisfies readonly {
  readonly text: string;
  /** `null` hides the row. */
  readonly of: (form: IUserForm, countries: CountryNames) => string | null | undefined;
}[];

function birthDate({ birthDay, birthMonth, birthYear }: IUserForm): string {
  const parts = [birthDay, birthMonth, birthYear];
  return parts.every(Boolean) ? parts.map((part) => String(part).padStart(2, '0')).join('.') : '';
}

/** Shows the user's details and the bank accounts to which they can withdraw money. */
@Component({
  selector: 'qz-user-details',
  imports: [BankAccountPipe, Failure, LoadingSpinner, RouterLink, TranslatePipe],
  templateUrl: './user-details.html',
  styleUrl: './user-details.css',
})
export class UserDetails {
  private readonly users = inject(UserService);
  private readonly login = inject(LoginService);
  private readonly details = inject(UserDetailsService);
  private readonly bankAccounts = inject(BankAccountService);

  protected readonly administration = `/${AppNavigationRoutes.BANK_ACCOUNT_ADMINISTRATION}`;
  protected readonly hasInfo = inject(ParameterUtils).getIcParameterValue('showBankAccount') !== 'false';
  protected readonly form = resource({
    loader: () => responseOf(this.login.logoutIfNull(this.users.getUserDetailsForm())),
  });
  protected readonly accounts = rxResource({ stream: () => this.bankAccounts.getAccountsForWithdraw() });
  private readonly countries = resource({ loader: () => responseOrNull(this.details.getListOfCountries()) });
  protected readonly rows = computed(() => {
    const form = this.form.hasValue() && this.form.value();
    if (!form) return [];
    const rows = DETAILS.map(({ text, of }) => ({ text, value: of(form, this.countries.value() ?? {}) }));
    return rows.filter(({ value }) => value !== null);
  });
}
