import { Component, type ElementRef, computed, input, model, output, viewChild } from '@angular/core';
import type { FormValueControl, ValidationError } from '@angular/forms/signals';
import { TranslatePipe } from '@ngx-translate/core';

export interface CardOption<T> {
  readonly value: T;
  /** In the user's language, or the masked number of the card. */
  readonly text: string;
  readonly icon: string;
  readonly isRemovable?: boolean;
}

/** Select field for a card or a kind of card. A tap opens the list of options. */
@Component({
  selector: 'qz-card-choice',
  imports: [TranslatePipe],
  templateUrl: './card-choice.html',
  styleUrl: './card-choice.css',
})
export class CardChoice<T> implements FormValueControl<T | null> {
  readonly value = model<T | null>(null);
  readonly errors = input<readonly ValidationError.WithOptionalFieldTree[]>([]);
  readonly touched = input(false);
  readonly options = input.required<readonly CardOption<T>[]>();
  /** Shown while nothing is chosen. */
  readonly label = input.required<string>();
  readonly isOpen = model(false);
  readonly removed = output<T>();

  protected readonly chosen = computed(() => this.options().find(({ value }) => value === this.value()));
  protected readonly message = computed(() => (this.touched() ? this.errors()[0]?.message : undefined));
  private readonly line = viewChild.required<ElementRef<HTMLButtonElement>>('line');

  focus(options?: FocusOptions): void {
    this.line().nativeElement.focus(options);
  }

  protected choose(option: CardOption<T>): void {
    this.value.set(option.value);
    this.isOpen.set(false);
    this.focus();
  }
}
