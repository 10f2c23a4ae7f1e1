/*
 * Builds the address of the provider's page from a template in the settings and shows it in an
 * iframe. The address is derived from the inputs, the language and the chosen template, so a
 * change in one of them can load another page, and each load sends the message for the extended
 * mode again. Without an id or a template there is no iframe.
 */
import {
  Component,
  DOCUMENT,
  type ElementRef,
  booleanAttribute,
  computed,
  inject,
  input,
  viewChild,
} from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import { LocaleStateService } from '../../../core/texts/locale-state-service';
import { FrameSourcePipe } from '../../../shared-ui/frame/frame-source-pipe';
import { exefeedMatchId } from './exefeed-match-id';

const STATISTICS_BACKGROUND = '335E0A';

/** Tracker or statistics of a match, in an iframe of their provider. */
@Component({
  selector: 'qz-exe-lmt',
  imports: [FrameSourcePipe, TranslatePipe],
  template: `
    @if (address(); as address) {
      <iframe
        #frame
        [id]="showStat() ? 'statIframe' : 'lmtIframe'"
        [src]="address | frameSource"
        [title]="(showStat() ? 'match.statistics' : 'live.media.filter.lmt') | translate"
        (load)="requestExtendedMode(address)"
      ></iframe>
    }
  `,
  styleUrl: './exe-lmt.css',
})
export class ExeLmt {
  readonly externalMatchId = input<string | null>();
  readonly exefeedLiveId = input<string | null>();
  /**
   * The transform lets the bare attribute count as true.
   */
  readonly showStat = input(false, { transform: booleanAttribute });

  protected readonly address = computed(() => {
    const id = exefeedMatchId(this.externalMatchId(), this.exefeedLiveId());
    const template = this.template();
    if (!id || !template) return null;
    // Each replace fills only the first occurrence of its placeholder. The id and the language are
    // passed as functions because a "$" in a replacement string can have a special meaning. With
    // the id 77, "w=$width$&id=$externalId$" becomes "w=100&id=77".
    const address = template
      .replace('$width$', '100')
      .replace('$externalId$', () => encodeURIComponent(id))
      .replace('$language$', () => this.language() ?? '');
    return this.showStat() ? address.replace('$backgroundc$', STATISTICS_BACKGROUND) : address;
  });

  private readonly document = inject(DOCUMENT);
  private readonly parameters = inject(ParameterUtils);
  /**
   * Undefined until the locale state emits, in which case the address gets an empty language.
   */
  private readonly language = toSignal(inject(LocaleStateService).localeState);
  private readonly frame = viewChild<ElementRef<HTMLIFrameElement>>('frame');
  private readonly template = computed(() =>
    this.parameters.getIcParameterValue(this.showStat() ? 'exefeedLMTStatBaseUrl' : 'exefeedLMTbaseUrl'),
  );

  /** The provider shows only a small tracker until it receives this message. */
  protected requestExtendedMode(address: string): void {
    // The address may be relative, and URL throws on such an address without a base.
    const { origin } = new URL(address, this.document.baseURI);
    // The target origin keeps the browser from delivering the message if the frame has meanwhile
    // moved to another site.
    this.frame()?.nativeElement.contentWindow?.postMessage({ mode: 'extended' }, origin);
  }
}
