/*
 * Loads the push settings of this device's token, lets the user switch kinds on and off, and sends
 * the result back. `willEnter` must run first, as it fetches the token and the settings; the
 * switches then change only `enabledKinds`, from which the main switch is derived. `send` passes
 * that state on, called by `willLeave` on mobile or by `save` from the button. The token doubles
 * as the sign that a load succeeded.
 */
import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { TranslatePipe } from '@ngx-translate/core';
import { from } from 'rxjs';
import { responseOrNull } from '../../../core/session/response-of';
import { ViewTypeService } from '../../../core/view-type/view-type-service';
import { Failure } from '../../../shared-ui/failure/failure';
import { Switch } from '../../../shared-ui/forms/switch';
import { FcmService } from '../../push-messages/fcm-service';
import { ResultsNotificationService } from '../../push-messages/results-notification-service';
import { PushPermission } from '../push-permission';
import { SettingsService } from '../settings-service';

const KINDS = [
  { kind: 'betting', text: 'profile_settings.notification.betting' },
  { kind: 'deposit', text: 'profile_settings.notification.deposit' },
  { kind: 'results', text: 'profile_settings.notification.results' },
] as const;

type EnabledKinds = Readonly<Record<(typeof KINDS)[number]['kind'], boolean>>;

const all = (isOn: boolean): EnabledKinds => ({ betting: isOn, deposit: isOn, results: isOn });

/**
 * Lets the user choose the push messages for this device. The settings belong to its push token: without a
 * token, or until the settings are loaded, nothing can be changed or saved.
 */
@Component({
  selector: 'qz-push-settings',
  imports: [Failure, IonSpinner, Switch, TranslatePipe],
  templateUrl: './push-settings.html',
  styleUrl: '../settings.css',
})
export class PushSettings {
  private readonly settings = inject(SettingsService);
  private readonly permission = inject(PushPermission);

  protected readonly push = inject(FcmService);
  protected readonly viewType = inject(ViewTypeService).viewType;
  /**
   * A kind left out here is only hidden: it stays in `enabledKinds`, follows the main switch and
   * is sent with the others.
   */
  protected readonly kinds = KINDS.filter(
    ({ kind }) => kind !== 'results' || inject(ResultsNotificationService).isResultsNotificationEnabled(),
  );
  protected readonly enabledKinds = signal(all(true));
  protected readonly loading = signal(false);
  protected readonly saving = signal(false);
  protected readonly hasFailed = signal(false);
  /** The token whose settings are shown. */
  protected readonly token = signal<string | null>(null);
  /** State of the switch for all kinds. Stays unchanged while the kinds differ. */
  protected readonly allNotifications = linkedSignal<EnabledKinds, boolean>({
    source: this.enabledKinds,
    // From all on, switching betting off gives false, true, true, so the earlier true stays. When
    // the other two are off as well, all agree on false and the switch turns off.
    computation: ({ betting, deposit, results }, before) =>
      betting === deposit && deposit === results ? betting : (before?.value ?? true),
  });
  protected readonly isLocked = computed(() => this.loading() || !this.token());
  /**
   * Counts the calls of `willEnter`, so that a slow earlier load can tell that a later one has
   * replaced it.
   */
  private newestLoad = 0;

  async willEnter(): Promise<void> {
    const load = ++this.newestLoad;
    // Cleared before any waiting, so that leaving during the load can't save the values of an
    // earlier visit.
    this.token.set(null);
    this.hasFailed.set(false);
    if (this.push.isNotificationSettingsFormDisabled()) return this.enabledKinds.set(all(false));
    this.loading.set(true);
    const token = this.push.getToken() ?? (await this.requestToken());
    // Undefined means that there is no token, null that the request failed. Only the latter shows
    // the failure message; both leave everything off and locked.
    const response = token ? await responseOrNull(this.settings.getNotificationSettings(token)) : undefined;
    if (load !== this.newestLoad) return;
    this.loading.set(false);
    this.hasFailed.set(response === null);
    if (!response) return this.enabledKinds.set(all(false));
    this.token.set(token);
    this.enabledKinds.set({
      betting: !response.bettingDisabled,
      deposit: !response.depositsDisabled,
      results: !response.resultsDisabled,
    });
  }

  /** On desktop, the user saves with a button. */
  willLeave(): void {
    if (this.viewType() === 'MOBILE') this.send();
  }

  protected save(): void {
    this.saving.set(true);
    this.send();
  }

  protected async toggleAll(box: HTMLInputElement): Promise<void> {
    const isOn = box.checked;
    if (this.push.isNotificationsEnabled()) return this.enabledKinds.set(all(isOn));
    // The browser has already ticked the box, but the signal behind it is still false and wouldn't
    // reset it. It stays off until the permission is granted.
    box.checked = false;
    if (!isOn) return;
    this.loading.set(true);
    if (await this.permission.request()) {
      // The request has already stored this token and saved all kinds as enabled, so the page only
      // has to catch up.
      this.token.set(this.push.getToken());
      this.enabledKinds.set(all(true));
    }
    this.loading.set(false);
  }

  protected set(kind: keyof EnabledKinds, isOn: boolean): void {
    this.enabledKinds.update((kinds) => ({ ...kinds, [kind]: isOn }));
  }

  private requestToken(): Promise<string | null> {
    // Outside a browser the token comes as a promise, which `from` wraps so that both ways end in
    // `responseOrNull`.
    const token = this.push.isBrowser()
      ? this.push.requestWebTokenObservable()
      : from(this.push.getTokenAsync());
    return responseOrNull(token);
  }

  private send(): void {
    const token = this.token();
    if (!token) return;
    const { betting, deposit, results } = this.enabledKinds();
    // The service expects what is disabled, hence the negations. If saving fails, the user's
    // choices stay on the screen and an error is shown.
    this.settings.updateNotificationSettings(token, !betting, !deposit, !results, (isSaved) => {
      this.saving.set(false);
      if (!isSaved) this.settings.showSaveError();
    });
  }
}
