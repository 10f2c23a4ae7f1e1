import { Component, type ElementRef, afterNextRender, inject, signal, viewChild } from '@angular/core';
import { responseOf } from '../../core/session/response-of';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { Failure } from '../../shared-ui/failure/failure';
import { CaptchaService } from '../captcha-service';

/** Captcha in a form: invisible or a checkbox, as the operator has set it up. */
@Component({
  selector: 'qz-captcha',
  imports: [Failure],
  template: `
    <div #box></div>
    @if (hasFailed()) {
      <qz-failure (retry)="show()" />
    }
  `,
  host: { '[hidden]': 'isInvisible' },
})
export class Captcha {
  protected readonly hasFailed = signal(false);
  protected readonly isInvisible = inject(ParameterUtils).isIcParameterOn('useV3Recaptcha');
  private readonly box = viewChild<ElementRef<HTMLElement>>('box');
  private readonly captcha = inject(CaptchaService);
  private checkboxToken: string | null = null;
  private empty = () => undefined as void;

  constructor() {
    if (!this.isInvisible) afterNextRender(() => void this.show());
  }

  /**
   * Returns the token for the platform, or null while the box is not ticked. Rejects if the invisible check
   * fails.
   */
  async token(action: string): Promise<string | null> {
    return this.isInvisible ? responseOf(this.captcha.execute(action)) : this.checkboxToken;
  }

  /** Call this after each request: a token is valid only once. */
  reset(): void {
    this.checkboxToken = null;
    this.empty();
  }

  protected async show(): Promise<void> {
    try {
      this.hasFailed.set(false);
      this.empty = await this.captcha.render(this.box()!.nativeElement, (token) => {
        if (token) this.checkboxToken = token;
        else this.reset();
      });
    } catch (error) {
      console.warn('Could not show the captcha:', error);
      this.hasFailed.set(true);
    }
  }
}
