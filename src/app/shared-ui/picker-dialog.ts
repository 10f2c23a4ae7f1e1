import { Service, inject } from '@angular/core';
import type { PickerColumn } from './column-picker/column-picker';
import { UserDialogs } from './user-dialogs';

/** Title and buttons of a picker dialog. */
export interface ChoiceTexts {
  readonly title: string;
  readonly okText: string;
  readonly cancelText: string;
}

/** Opens a dialog in which the user chooses by turning picker columns. Returns `null` if they cancel. */
@Service()
export class PickerDialog {
  private readonly dialogs = inject(UserDialogs);

  constructor() {
    // Load the picker together with the page. After a new release its chunk would be gone, and reloading the
    // page would lose what the user has typed into the form.
    this.picker().catch(() => undefined);
  }

  /** Lets the user choose one of many texts. Returns the index of the chosen one. */
  async choose(
    texts: readonly string[],
    selectedIndex: number,
    dialogTexts: ChoiceTexts,
  ): Promise<number | null> {
    const selected = Math.max(0, selectedIndex);
    const indices = await this.chooseAll([{ name: dialogTexts.title, texts, selected }], dialogTexts);
    return indices?.[0] ?? null;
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
    return import('bundles/every-visit');
  }
}
