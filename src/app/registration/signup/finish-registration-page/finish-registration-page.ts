import { DatePipe } from '@angular/common';
import { Component, computed, effect, inject, signal, untracked } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { form } from '@angular/forms/signals';
import type { Routes } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { filter } from 'rxjs';
import {
  type CountryNames,
  type GeoIpData,
  UserDetailsService,
} from '../../../account/user/user-details-service';
import { UserService } from '../../../account/user/user-service';
import { Page } from '../../../chrome/page/page';
import { OverlayService } from '../../../core/overlays/overlay-service';
import { responseOf, responseOrNull } from '../../../core/session/response-of';
import { LoginService } from '../../../core/session/login-service';
import { AppSettings } from '../../../core/settings/app-settings';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import { userChanges } from '../../../core/user/user-changes';
import type { IUserForm } from '../../../core/user/user-form';
import { UserInfoService } from '../../../core/user/user-info-service';
import { IdentificationStatus } from '../../../core/user/user-status';
import { ViewTypeService } from '../../../core/view-type/view-type-service';
import { AppNavigationRoutes } from '../../../routing/named-routes';
import { Failure } from '../../../shared-ui/failure/failure';
import { ChoiceButton } from '../../../shared-ui/forms/choice-button';
import { FORM_IMPORTS } from '../../../shared-ui/forms/form-imports';
import { NumberInput } from '../../../shared-ui/forms/number-input';
import { SendButton } from '../../../shared-ui/forms/send-button';
import { SkinElements } from '../../../shared-ui/skin-elements';
import { SkeletonRows } from '../../../shared-ui/skeleton-rows/skeleton-rows';
import { ConsentRow } from '../../consent-row/consent-row';
import { likelyCountry } from '../../country-options';
import { Drafts } from '../../drafts';
import { FormValidators } from '../../validators/form-validators';
import { BlinkingService } from '../../verification/blinking-service';
import { IncodeService } from '../../verification/incode-service';
import { DeviceFingerprint } from '../device-fingerprint';
import { isJMBG, parsePersonalNumber } from '../personal-number';
import { RegistrationFinish } from '../registration-finish';
import { RegistrationService } from '../registration-service';
import { type SecondStep, EMPTY_FORM, providedBy, secondStepRules, toUserForm } from './second-step';
import { SecondStepDialogs } from './second-step-dialogs';

/** Timeout in ms for the user's location, as the form waits for it. */
const LOCATION_TIMEOUT = 3000;

/** The second step of the registration: the user's personal data and address, confirmed with their password. */
@Component({
  selector: 'qz-finish-registration-page',
  imports: [
    ChoiceButton,
    ConsentRow,
    DatePipe,
    FORM_IMPORTS,
    SkinElements,
    NumberInput,
    Failure,
    Page,
    SendButton,
    SkeletonRows,
    TranslatePipe,
  ],
  templateUrl: './finish-registration-page.html',
  styleUrls: ['../../registration-card.css', './finish-registration-page.css'],
})
export class FinishRegistrationPage {
  private readonly registration = inject(RegistrationService);
  private readonly finish = inject(RegistrationFinish);
  private readonly details = inject(UserDetailsService);
  private readonly users = inject(UserService);
  private readonly userInfo = inject(UserInfoService);
  private readonly login = inject(LoginService);
  private readonly parameters = inject(ParameterUtils);
  private readonly overlays = inject(OverlayService);
  private readonly dialogs = inject(SecondStepDialogs);
  private readonly translate = inject(TranslateService);
  private readonly nav = inject(NavController);

  protected readonly home = `/${AppNavigationRoutes.HOME}`;
  protected readonly viewType = inject(ViewTypeService).viewType;
  protected readonly hasNoResponse = signal(false);

  private readonly isMacedonian = inject(AppSettings).properties?.instanceCode === 'kormk';
  private readonly isBlinkingEnabled = inject(BlinkingService).isBlinkingEnabled();
  private readonly hasIdentityProvider = this.isBlinkingEnabled || inject(IncodeService).isIncodeEnabled();
  protected readonly shownFields = {
    idNumbers: !this.isMacedonian,
    politician: this.parameters.isIcParameterOn('showPolitician'),
    secretQuestion: !!this.parameters.getParameterValue('ENABLE_SECRET_QUESTION_FOR_REGISTRATION'),
  };
  private readonly telephoneExample = this.parameters.getIcParameterValue('telephoneExample') ?? '';
  protected readonly phoneFormat = this.isBlinkingEnabled
    ? undefined
    : `${this.translate.instant('registration.phone_number_format')} (${this.telephoneExample})`;
  private readonly countryPhoneCode = this.isBlinkingEnabled ? '' : this.telephoneExample.slice(0, 3);
  /** Phone books and browsers insert numbers with a plus, even if the platform accepts only digits. */
  protected readonly phoneCharacters = this.countryPhoneCode.startsWith('+') ? 'phone' : 'digits';

  protected readonly state = signal<'loading' | 'failed' | 'ready'>('loading');
  protected readonly countries = signal<CountryNames>({});
  protected readonly cities = signal<readonly string[]>([]);
  private readonly questions = signal<readonly string[]>([]);
  private readonly user = toSignal(this.userInfo.iUserInfoData);
  private readonly record = signal<IUserForm>({});
  private readonly provided = signal<Partial<SecondStep>>({});

  protected readonly typed = inject(Drafts).of('second-step', EMPTY_FORM);
  private readonly personalNumber = computed(() => this.typed().personalNumber);
  protected readonly isJMBGnum = computed(() => this.isJMBG(this.typed().country));
  /** A national number contains the birthday and gender of its owner. */
  private readonly person = computed(() =>
    this.isJMBGnum() ? parsePersonalNumber(this.personalNumber()) : null,
  );
  /** For North Macedonia, the user chooses the city from a list. */
  protected readonly canChooseCity = computed(() => this.typed().country === 'MK' && !!this.cities().length);
  protected readonly form = form(
    this.typed,
    (path) => {
      secondStepRules(path, {
        shownFields: this.shownFields,
        countryPhoneCode: this.countryPhoneCode,
        phoneFormat: this.phoneFormat ?? 'finish_registration.invalid_form',
        isJMBG: (country) => this.isJMBG(country),
        isProvided: (field) => field in this.provided(),
      });
      if (this.shownFields.idNumbers && !this.hasIdentityProvider) {
        FormValidators.personalNumberFormatValidator(path.personalNumber, this.registration, path.country);
      }
    },
    { submission: { action: () => this.send(), onInvalid: () => void this.showFormError() } },
  );

  constructor() {
    inject(DeviceFingerprint).prepare();
    // Another user must not see the input of the previous one.
    userChanges(this.userInfo.iUserInfoData)
      .pipe(filter(Boolean), takeUntilDestroyed())
      .subscribe(() => void this.load());
    void this.load();
    if (this.shownFields.secretQuestion) void this.loadQuestions();
    if (this.isMacedonian) void this.loadCities();
    if (!this.hasIdentityProvider) {
      effect(() => {
        this.person();
        untracked(() => this.fillFromPersonalNumber());
      });
    }
  }

  protected async load(): Promise<void> {
    const { iUserInfoData } = this.userInfo;
    const userUuid = iUserInfoData.value?.uuid;
    // If another user has logged in meanwhile, another call loads their details.
    const isOutdated = () => !!iUserInfoData.value && iUserInfoData.value.uuid !== userUuid;
    this.state.set('loading');
    try {
      const [countries, record, place] = await Promise.all([
        responseOf(this.details.getListOfCountries()),
        responseOf(this.login.logoutIfNull(this.users.getUserDetailsForm())),
        responseOrNull(this.details.getGeoIPData(), LOCATION_TIMEOUT),
      ]);
      if (!record || isOutdated()) return;
      this.countries.set(countries);
      this.record.set(record);
      this.fillForm(record, place);
      this.state.set('ready');
    } catch (error) {
      console.warn('Could not load the second step of the registration:', error);
      if (!isOutdated()) this.state.set('failed');
    }
  }

  protected async chooseCountry(): Promise<void> {
    const selected = this.typed().country || this.record().country || null;
    const country = await this.dialogs.chooseCountry(this.countries(), selected);
    if (country && country !== this.typed().country) this.changeCountry(country);
  }

  protected async chooseGender(): Promise<void> {
    const gender = await this.dialogs.chooseGender(this.typed().gender);
    if (gender) this.form.gender().value.set(gender);
  }

  protected async chooseCity(): Promise<void> {
    const city = await this.dialogs.chooseCity(this.cities(), this.typed().city);
    if (city) this.form.city().value.set(city);
  }

  protected async chooseDateOfBirth(): Promise<void> {
    const dateOfBirth = await this.dialogs.chooseDateOfBirth(this.typed().dateOfBirth);
    if (dateOfBirth) this.form.dateOfBirth().value.set(dateOfBirth);
  }

  protected async chooseQuestion(): Promise<void> {
    if (!this.questions().length) await this.loadQuestions();
    if (!this.questions().length) {
      await this.overlays.alert({ message: this.translate.instant('global.error') });
      return;
    }
    const question = await this.dialogs.chooseQuestion(this.questions(), this.typed().secretQuestion);
    if (question) this.form.secretQuestion().value.set(question);
  }

  protected fillFromPersonalNumber(): void {
    const person = this.person();
    if (!person) return;
    for (const name of ['dateOfBirth', 'gender'] as const) {
      const field = this.form[name]();
      if (field.disabled()) continue;
      field.value.set(person[name]);
      field.markAsDirty();
      field.markAsTouched();
    }
  }

  /** Fills in the form. Input from an earlier visit is kept. */
  private fillForm(record: IUserForm, place: GeoIpData | null): void {
    const isNew = this.typed() === EMPTY_FORM;
    // The edition for North Macedonia always uses its own country, whatever the platform has stored.
    const country = record.country && this.isMacedonian ? 'MK' : record.country;
    if (this.hasIdentityProvider) {
      const guess: Partial<SecondStep> = isNew
        ? { city: place?.city ?? '', zip: place?.postalCode ?? '', gender: record.gender ?? '' }
        : {};
      const provided = providedBy({ ...record, country });
      this.provided.set(provided);
      this.typed.update((typed) => ({ ...typed, ...guess, ...provided }));
    }
    if (!isNew || this.provided().country) return;
    if (!country) this.changeCountry(this.guessCountry(place));
    // In the other editions, the user has to choose the stored country again.
    else if (this.isMacedonian) this.changeCountry(country);
  }

  /** Returns an empty string if the country is unknown. */
  private guessCountry(place: GeoIpData | null): string {
    const topCountries = this.parameters.getParameterValue<string>('VUDO_TOP_COUNTRIES');
    const code = likelyCountry(place, topCountries) ?? '';
    // A country that isn't in the list would count as chosen, but wouldn't be shown.
    return this.countries()[code] ? code : '';
  }

  /** Clears the personal data, unless the new country has national numbers that contain them. */
  private changeCountry(code: string): void {
    this.form.country().value.set(code);
    if (!code || this.hasIdentityProvider || this.isMacedonian || this.isJMBG(code)) return;
    this.form.personalNumber().reset('');
    this.form.dateOfBirth().reset('');
    this.form.gender().reset('M');
  }

  private isJMBG(country: string): boolean {
    return isJMBG(country, this.parameters.getParameterValue('PERSONAL_NUMBER_CHECK_COUNTRY_LIST'));
  }

  private async send(): Promise<void> {
    if (this.isPersonalNumberMissing()) return this.showFormError();
    this.hasNoResponse.set(false);
    const response = await this.finish.send(toUserForm(this.record(), this.typed(), this.shownFields));
    if (response === undefined) return;
    if (!response) return this.hasNoResponse.set(true);
    const isFinished = response.vudoResponseStatus === 'OK';
    await this.overlays.alert({
      header: this.translate.instant('registration.dialog_title'),
      subHeader: response.message ?? undefined,
      onConfirm: isFinished ? () => void this.returnHome() : undefined,
    });
  }

  /** Replaces the page in the history, so that the user can't go back to the finished form. */
  private async returnHome(): Promise<void> {
    await this.nav.navigateBack(this.home, { replaceUrl: true });
    this.form().reset(EMPTY_FORM);
  }

  /** Whether a verified user has no personal number, which the identification should have provided. */
  private isPersonalNumberMissing(): boolean {
    const isVerified = this.user()?.identificationStatus === IdentificationStatus.VERIFIED;
    return this.isBlinkingEnabled && isVerified && !(this.record().personalNumber || this.personalNumber());
  }

  private async showFormError(): Promise<void> {
    if (this.isPersonalNumberMissing()) {
      const header = this.translate.instant('iuserserviceerror.invalid_personal_number_control_number');
      const subHeader = this.translate.instant('iuserserviceerror.personal_number_already_exists');
      await this.overlays.alert({ header, subHeader });
    } else {
      // texts: user.choose_secret_* iuserserviceerror.* finish_registration.invalid_form
      await this.overlays.alert({ message: this.translate.instant(this.formErrorKey()) });
    }
  }

  private formErrorKey(): string {
    const { secretQuestion, questionAnswer } = this.typed();
    if (secretQuestion && !questionAnswer) return 'user.choose_secret_answer';
    if (!secretQuestion && questionAnswer) return 'user.choose_secret_question';
    return (
      this.form
        .personalNumber()
        .errors()
        .find((error) => 'atOnce' in error)?.message ?? 'finish_registration.invalid_form'
    );
  }

  private async loadQuestions(): Promise<void> {
    this.questions.set((await responseOrNull(this.registration.getSecretQuestions())) ?? []);
  }

  private async loadCities(): Promise<void> {
    const cities = await responseOrNull(this.details.getListOfCitiesForContry('MK'));
    this.cities.set((cities ?? []).map(({ city }) => city));
  }
}

export const FinishRegistrationPageModule: Routes = [{ path: '', component: FinishRegistrationPage }];
