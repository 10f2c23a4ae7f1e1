import { Service, inject } from '@angular/core';
import { Modals } from '../core/overlays/modals';
import type { CountryNames } from '../account/user/user-details-service';
import { ParameterUtils } from '../core/settings/parameter-utils';
import { type CountryOption, countryOptions } from './country-options';

/** How the dialog names itself and its two ways out. */
interface ChoiceTexts {
  readonly title: string;
  readonly okText: string;
  readonly cancelText: string;
}

/** Lets the user choose a country; null when he leaves it as it was. */
@Service()
export class CountryChoice {
  private readonly modals = inject(Modals);
  private readonly parameters = inject(ParameterUtils);

  async choose(names: CountryNames, code: string | null, texts: ChoiceTexts): Promise<CountryOption | null> {
    const options = countryOptions(names, this.parameters.getParameterValue<string>('VUDO_TOP_COUNTRIES'));
    const { ColumnPicker } = await import('../shared-ui/column-picker/column-picker');
    const modal = await this.modals.create({
      id: 'countries',
      component: ColumnPicker,
      htmlAttributes: { 'aria-label': texts.title },
      componentProps: {
        ...texts,
        texts: options.map(({ name }) => name),
        selected: Math.max(
          0,
          options.findIndex((option) => option.code === code),
        ),
      },
    });
    await modal.present();
    const { data: place } = await modal.onDidDismiss<number | undefined>();
    return place === undefined ? null : (options[place] ?? null);
  }
}
