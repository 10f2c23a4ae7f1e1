import { Service, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import type { CountryNames } from '../../../account/user/user-details-service';
import { AppSettings } from '../../../core/settings/app-settings';
import { Gender } from '../../../core/user/user-form';
import { type ChoiceTexts, PickerDialog } from '../../../shared-ui/picker-dialog';
import { UserDialogs } from '../../../shared-ui/user-dialogs';
import { CountryChoice } from '../../country-choice';
import { latestAdultBirthday } from '../../validators/age';
import { birthdayAt, birthdayColumns } from '../birthday-columns';
import { SecretQuestionsModal } from '../secret-questions-modal/secret-questions-modal';

const GENDERS = Object.keys(Gender) as Gender[];

/** Opens the dialogs for the fields that the user doesn't type. Each returns `null` if they cancel. */
@Service()
export class SecondStepDialogs {
  private readonly countryChoice = inject(CountryChoice);
  private readonly dialogs = inject(UserDialogs);
  private readonly picker = inject(PickerDialog);
  private readonly settings = inject(AppSettings);
  private readonly translate = inject(TranslateService);

  /** Returns the country code. */
  async chooseCountry(countries: CountryNames, selected: string | null): Promise<string | null> {
    const texts = this.createTexts(this.translate.instant('registration.country'));
    const country = await this.countryChoice.choose(countries, selected, texts);
    return country?.code ?? null;
  }

  async chooseGender(selected: Gender | ''): Promise<Gender | null> {
    const names = GENDERS.map((gender) => this.translate.instant(`global.gender.${gender}`));
    const texts = this.createTexts(this.translate.instant('registration.gender.label'));
    const selectedIndex = GENDERS.findIndex((gender) => gender === selected);
    const index = await this.picker.choose(names, selectedIndex, texts);
    return index === null ? null : GENDERS[index]!;
  }

  async chooseCity(cities: readonly string[], selected: string): Promise<string | null> {
    const texts = this.createTexts(this.translate.instant('registration.city.label'));
    const index = await this.picker.choose(cities, cities.indexOf(selected), texts);
    return index === null ? null : cities[index]!;
  }

  /** Expects and returns a date like "1995-04-23". */
  async chooseDateOfBirth(selected: string): Promise<string | null> {
    const now = Date.now();
    const columns = birthdayColumns(selected || latestAdultBirthday(now), now, {
      day: this.translate.instant('date.day'),
      month: this.translate.instant('date.month'),
      year: this.translate.instant('date.year'),
      locale: this.translate.getCurrentLang() ?? 'en',
    });
    const texts = this.createTexts(this.translate.instant('registration.birth_day'));
    const indices = await this.picker.chooseAll(columns, texts);
    return indices && birthdayAt(indices);
  }

  async chooseQuestion(secretQuestions: readonly string[], selected: string): Promise<string | null> {
    const modal = await this.dialogs.open('second-step', async () => ({
      component: SecretQuestionsModal,
      componentProps: { secretQuestions, selectedIndex: secretQuestions.indexOf(selected) },
      keepsPage: true,
    }));
    const index = (await modal?.onDidDismiss<number>())?.data;
    return secretQuestions[index ?? -1] ?? null;
  }

  private createTexts(title: string): ChoiceTexts {
    const isMacedonian = this.settings.properties?.instanceCode === 'kormk';
    return {
      title,
      okText: this.translate.instant(isMacedonian ? 'global.ok_all_right' : 'global.ok'),
      cancelText: this.translate.instant('x_ticket.cancel'),
    };
  }
}
