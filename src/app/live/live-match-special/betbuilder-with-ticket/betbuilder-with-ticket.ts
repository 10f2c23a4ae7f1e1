/*
 * Connects a bet builder that runs in an iframe with the app's ticket. After the first render it
 * gets a builder for the match, loads the addresses that the builder emits into the iframe and,
 * for one kind of builder, answers its request for a stake. The stake comes from a modal, which
 * requires a login. Everything that was started here ends with the component.
 */
import {
  Component,
  DestroyRef,
  type ElementRef,
  afterNextRender,
  inject,
  input,
  viewChild,
} from '@angular/core';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { TranslatePipe } from '@ngx-translate/core';
import { LoginHandlerService } from '../../../account/login/login-handler-service';
import { isWebAddress } from '../../../core/device/address-scheme';
import { Modals } from '../../../core/overlays/modals';
import { AuthStateService } from '../../../core/session/auth-state-service';
import type { LiveHeader } from '../../../offer-data/live/live-records';
import { BetGeniusMultibetBuilder } from '../../../tickets/bet-builders/bet-genius-multibet-builder';
import { LiveTicketBuilderFactory } from '../../../tickets/bet-builders/live-ticket-builder-factory';
import { TicketService } from '../../../tickets/ticket-service';
import {
  BetbuilderPayinPrompt,
  type BetBuilderPayinPromptResult,
} from '../betbuilder-payin-prompt/betbuilder-payin-prompt';

/** Shows an external bet builder in an iframe, and pays in its bets. */
@Component({
  selector: 'qz-betbuilder-with-ticket',
  imports: [IonSpinner, TranslatePipe],
  template: `
    @if (tickets.saveTicketInProgress) {
      <ion-spinner name="bubbles" [attr.aria-label]="'global.please_wait' | translate" />
    }
    <iframe #frame id="exe-bet-builder" [title]="'live_match_special.BetBuilder' | translate"></iframe>
  `,
  styleUrl: './betbuilder-with-ticket.css',
})
export class BetbuilderWithTicket {
  readonly liveMatch = input.required<LiveHeader>();

  protected readonly tickets = inject(TicketService);
  private readonly builders = inject(LiveTicketBuilderFactory);
  private readonly authState = inject(AuthStateService);
  private readonly login = inject(LoginHandlerService);
  private readonly modals = inject(Modals);
  private readonly frame = viewChild.required<ElementRef<HTMLIFrameElement>>('frame');
  /**
   * Kept so that an open prompt can be closed when the user leaves the match.
   */
  private prompt?: HTMLIonModalElement;

  constructor() {
    // Injected here because the callback below runs later, outside the injection context.
    const destroyRef = inject(DestroyRef);
    // The builder needs the iframe element, which does not exist before the first render. The
    // match is read only here, so a later change of the input does not create another builder.
    afterNextRender(() => {
      const frame = this.frame().nativeElement;
      const builder = this.builders.getLiveTicketBuilder(this.liveMatch(), frame);
      // Without a builder for this match the iframe stays empty, and there is nothing to clean up.
      if (!builder) return;
      if (builder instanceof BetGeniusMultibetBuilder) {
        // The arrow function keeps the component as "this" when the builder calls back.
        builder.setPayinPromptCallback(() => this.askForStake());
      }
      const addresses = builder.getUrlAsObservable().subscribe((address) => {
        // Replace the page in the iframe, so that the back button leaves the match instead of going back in the
        // bet builder.
        if (address && isWebAddress(address)) frame.contentWindow?.location.replace(address);
      });
      // Ends the subscription before the builder is disposed, so no further address reaches an
      // iframe that is going away. A prompt may never have been opened, hence the optional call.
      destroyRef.onDestroy(() => {
        addresses.unsubscribe();
        builder.dispose();
        void this.prompt?.dismiss();
      });
    });
  }

  /**
   * Resolves to the stake, or to null if there is none. A user who is not logged in gets the login
   * instead and has to start the bet again, because this call does not wait for the login.
   */
  private async askForStake(): Promise<number | null> {
    if (!this.authState.isAuthenticated()) {
      this.login.openLogin();
      return null;
    }
    this.prompt = await this.modals.create({ component: BetbuilderPayinPrompt, cssClass: 'custom-modal' });
    await this.prompt.present();
    // Waits until the prompt is gone. There is no data if it was closed without a result.
    const { data } = await this.prompt.onDidDismiss<BetBuilderPayinPromptResult>();
    // Uses "||" so that a stake of 0 also becomes null, like an empty field.
    return data?.amount || null;
  }
}
