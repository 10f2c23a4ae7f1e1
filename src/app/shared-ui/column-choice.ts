import { Service, inject } from '@angular/core';
import type { PickerColumn } from './column-picker/column-picker';
import { UserDialogs } from './user-dialogs';

/** How a dialog with wheels names itself and its two ways out. */
export interface ChoiceTexts {
  readonly title: string;
  readonly okText: string;
  readonly cancelText: string;
}

/** Lets the user choose by turning wheels; null when he leaves it as it was. */
@Service()
export class ColumnChoice {
  private readonly dialogs = inject(UserDialogs);

  constructor() {
    // Asked for with the page: after a release it would be gone, and with it what stands in the page's form.
    this.picker().catch(() => undefined);
  }

  /** One of many texts: begins and ends with its place. */
  async choose(texts: readonly string[], place: number, names: ChoiceTexts): Promise<number | null> {
    const selected = Math.max(0, place);
    const places = await this.chooseAll([{ name: names.title, texts, selected }], names);
    return places?.[0] ?? null;
  }

  async chooseAll(
    columns: readonly PickerColumn[],
    { title, okText, cancelText }: ChoiceTexts,
  ): Promise<readonly number[] | null> {
    const modal = await this.dialogs.open('choice', async () => ({
      component: (await this.picker()).ColumnPicker,
      htmlAttributes: { 'aria-label': title },
      componentProps: { columns, okText, cancelText },
      keepsPage: true,
    }));
    return (await modal?.onDidDismiss<readonly number[] | undefined>())?.data ?? null;
  }

  private picker() {
    return import('downloads/every-visit');
  }
}
