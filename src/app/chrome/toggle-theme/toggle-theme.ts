import { Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { ThemeService } from '../../core/theme/theme-service';
import { Switch } from '../../shared-ui/forms/switch';

/** Switches between the operator's two themes. Hidden if there is only one. */
@Component({
  selector: 'qz-toggle-theme',
  imports: [Switch, TranslatePipe],
  template: `
    @if (isEnabled()) {
      <label>
        {{ 'toggle_theme' | translate }}&nbsp;&nbsp;
        <input qzSwitch [checked]="selectedThemeIndex() === 1" (switched)="handleThemeChange()" />
      </label>
    }
  `,
  styleUrl: './toggle-theme.css',
})
export class ToggleTheme {
  private readonly theme = inject(ThemeService);
  protected readonly selectedThemeIndex = toSignal(this.theme.getSelectedThemeIndexAsObservable());

  protected isEnabled(): boolean {
    return this.theme.isEnabled();
  }

  protected handleThemeChange(): void {
    this.theme.toggleTheme();
  }
}
