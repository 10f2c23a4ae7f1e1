/*
 * Closes the modal with an index as its result. A tap on a question returns that question's
 * position at once, without a separate step to confirm. The header button returns the index that
 * the opener passed in, so the earlier choice stays as it was.
 */
import { Component, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Modals } from '../../../core/overlays/modals';

/** Lets the user choose one of the secret questions, and returns its index. */
@Component({
  selector: 'qz-secret-questions-modal',
  imports: [TranslatePipe],
  template: `
    <header>
      <h2>{{ 'modal.title.secretQuestions' | translate }}</h2>
      <button type="button" class="qz-button" (click)="close(selectedIndex())">
        {{ 'global.all-right' | translate }}
      </button>
    </header>
    <div class="list">
      @for (question of secretQuestions(); track $index) {
        <button
          type="button"
          [class.selected]="$index === selectedIndex()"
          [attr.aria-pressed]="$index === selectedIndex()"
          (click)="close($index)"
        >
          {{ question }}
        </button>
      }
    </div>
  `,
  styleUrls: ['../../../shared-ui/month-filter-modal/month-filter-modal.css', './secret-questions-modal.css'],
})
export class SecretQuestionsModal {
  readonly secretQuestions = input.required<readonly string[]>();
  /**
   * Left out when nothing has been chosen yet. No question is marked then, and the header button
   * closes the modal with `undefined`, which is not the same as 0, the first question.
   */
  readonly selectedIndex = input<number>();

  private readonly modals = inject(Modals);

  protected close(index: number | undefined): void {
    void this.modals.dismiss(index);
  }
}
