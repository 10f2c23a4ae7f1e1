/*
 * Loads the names of the countries, then the user's form, and preselects a code from the edition,
 * the form or a guess, in this order. The names and the code are separate signals, from which the
 * shown name and the permission to choose are derived. The dialog replaces the code, and `next`
 * emits it to the parent.
 */
import { Component, computed, inject, input, output, signal } from '@angular/core';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { type CountryNames, UserDetailsService } from '../../../account/user/user-details-service';
import { UserService } from '../../../account/user/user-service';
import { responseOf, responseOrNull } from '../../../core/session/response-of';
import { LoginService } from '../../../core/session/login-service';
import { AppSettings } from '../../../core/settings/app-settings';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import { Failure } from '../../../shared-ui/failure/failure';
import { CountryChoice } from '../../country-choice';
import { likelyCountry } from '../../country-options';

/** Editions that accept the documents of one country only. */
const FIXED_COUNTRIES: Readonly<Record<string, string>> = { kormk: 'MK' };

/** Asks for the country of the user's documents, and preselects the most likely one. */
@Component({
  selector: 'qz-country-picker',
  imports: [Failure, TranslatePipe],
  templateUrl: './country-picker.html',
  styleUrl: './country-picker.css',
})
export class CountryPicker {
  readonly disabled = input(false);
  /** The code of the country. */
  readonly countryPicked = output<string>();

  private readonly details = inject(UserDetailsService);
  private readonly users = inject(UserService);
  private readonly login = inject(LoginService);
  private readonly parameters = inject(ParameterUtils);
  private readonly translate = inject(TranslateService);
  private readonly choice = inject(CountryChoice);

  /**
   * Read once, when the component is created. If it isn't null, it takes precedence over the form
   * and the location, and the user can't choose another country.
   */
  protected readonly fixedCountry =
    FIXED_COUNTRIES[inject(AppSettings).properties?.instanceCode ?? ''] ?? null;
  protected readonly hasFailed = signal(false);
  private readonly countries = signal<CountryNames>({});
  /**
   * Null until a country has been guessed or chosen.
   */
  private readonly code = signal<string | null>(null);
  protected readonly canChoose = computed(() => !this.fixedCountry && !!Object.keys(this.countries()).length);
  /**
   * Empty while the names are loading, and also for a code that isn't among them.
   */
  protected readonly countryName = computed(() => this.countries()[this.code() ?? ''] ?? '');

  constructor() {
    void this.load();
  }

  protected async load(): Promise<void> {
    // Also runs as a retry, so the earlier failure is cleared first.
    this.hasFailed.set(false);
    try {
      // Set before the form and the location are awaited, so the user can already open the picker
      // during these requests.
      this.countries.set(await responseOf(this.details.getListOfCountries()));
      const form = await responseOf(this.login.logoutIfNull(this.users.getUserDetailsForm()));
      if (!form) return;
      // `||` treats an empty country in the form like a missing one. The location is requested
      // only if neither the edition nor the form gives a country.
      const guess = this.fixedCountry ?? (form.country || (await this.guess()));
      // The user may have chosen a country before the location was known.
      this.code.update((chosen) => chosen ?? guess);
    } catch (error) {
      console.warn('Could not load the countries:', error);
      this.hasFailed.set(true);
    }
  }

  protected async openPicker(): Promise<void> {
    const chosen = await this.choice.choose(this.countries(), this.code(), {
      title: this.translate.instant('registration.country'),
      okText: this.translate.instant('global.ok'),
      cancelText: this.translate.instant('global.cancel'),
    });
    // A cancelled dialog gives no country, and the earlier code stays.
    if (chosen) this.code.set(chosen.code);
  }

  protected next(): void {
    // Call this only when a code is set: the `!` has no effect at runtime, so null would be
    // emitted otherwise.
    this.countryPicked.emit(this.code()!);
  }

  private async guess(): Promise<string | null> {
    // An unknown location must not make the whole loading fail, as the top countries can still
    // provide a guess.
    const place = await responseOrNull(this.details.getGeoIPData());
    return likelyCountry(place, this.parameters.getParameterValue('VUDO_TOP_COUNTRIES'));
  }
}
