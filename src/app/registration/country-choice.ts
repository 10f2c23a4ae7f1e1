import { Service, inject } from '@angular/core';
import type { CountryNames } from '../account/user/user-details-service';
import { ParameterUtils } from '../core/settings/parameter-utils';
import { type ChoiceTexts, PickerDialog } from '../shared-ui/picker-dialog';
import { type CountryOption, countryOptions } from './country-options';

/** Lets the user choose a country. Returns `null` if they cancel. */
@Service()
export class CountryChoice {
  private readonly choice = inject(PickerDialog);
  private readonly parameters = inject(ParameterUtils);

  async choose(names: CountryNames, code: string | null, texts: ChoiceTexts): Promise<CountryOption | null> {
    const options = countryOptions(names, this.parameters.getParameterValue<string>('VUDO_TOP_COUNTRIES'));
    const index = await this.choice.choose(
      options.map(({ name }) => name),
      options.findIndex((option) => option.code === code),
      texts,
    );
    return index === null ? null : (options[index] ?? null);
  }
}
