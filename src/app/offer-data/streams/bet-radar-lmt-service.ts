import { DOCUMENT, Service, inject, signal } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { FirstScreen } from '../../core/start/first-screen';

/** The newer tracker: a function that queues its calls until its script has loaded. */
interface Lmt3Queue {
  (...call: unknown[]): void;
  q?: unknown[][];
  l?: number;
  o?: Readonly<Record<string, string>>;
}

interface ClassicWidget {
  pauseFeeds(): void;
}

interface ClassicTrackers {
  addWidget(widget: {
    readonly name: string;
    readonly config: object;
    readonly callback: (event: unknown) => void;
  }): unknown;
  getWidget(handle: unknown): ClassicWidget | null | undefined;
  removeWidget(handle: unknown): void;
  readonly event: { trigger(name: string, ...args: unknown[]): void };
}

/** A classic widget, possibly still waiting for its script. */
interface ClassicHandle {
  /** The widget's name, as returned by the script. */
  name?: unknown;
  readonly removal: AbortController;
}

type TrackerWindow = Window & { SIR?: Lmt3Queue; SRLive?: ClassicTrackers };

/** Id of the match at the tracker's provider. Only matches that have one get a widget. */
type TrackerMatchId = number | string | null | undefined;

const SERBIAN_LANGUAGES = ['sr', 'sr_ME', 'ba'];

/** Loads the two kinds of match trackers, tells which matches have one, and adds it to the page. */
@Service()
export class BetRadarLmtService {
  private readonly parameters = inject(ParameterUtils);
  private readonly translate = inject(TranslateService);
  private readonly firstScreen = inject(FirstScreen);
  private readonly document = inject(DOCUMENT);
  private readonly window = this.document.defaultView as TrackerWindow;
  private readonly lmtInitialized = signal(false);
  private readonly lmt3Initialized = signal(false);
  private classicScript?: HTMLScriptElement;

  initLmt(): void {
    const address = this.parameters.getIcParameterValue('lmtUrl');
    if (!address) return;
    this.classicScript = this.addScript(address.replace('$lang', this.trackerLanguage()));
    this.lmtInitialized.set(true);
  }

  initLmt3(theme = 'false'): void {
    if (!this.window.SIR) {
      const address = this.parameters.getIcParameterValue('lmt_url3');
      if (!address) return;
      const queue: Lmt3Queue = (...call) => queue.q!.push(call);
      Object.assign(queue, { q: [], l: Date.now(), o: { language: this.trackerLanguage(), theme } });
      this.window.SIR = queue;
      this.addScript(address).setAttribute('n', 'SIR');
    }
    this.lmt3Initialized.set(true);
  }

  /** Reads signals, so templates and `computed` are updated when the trackers have been set up. */
  lmtEnabled(brMatchId: TrackerMatchId, sport: string): boolean {
    if (!brMatchId) return false;
    return (
      (this.parameters.isIcParameterOn('enable_lmt3') && this.hasLmt3(sport)) || this.hasClassicTracker(sport)
    );
  }

  /** Returns the handle for removing a classic widget. The newer ones are removed by match id. */
  addWidget(
    sport: string,
    matchId: TrackerMatchId,
    type: string,
    device: string,
    config: { readonly matchId?: TrackerMatchId; readonly [setting: string]: unknown } = {},
  ): unknown {
    if (this.hasLmt3(sport)) {
      this.addLmt3Widget(matchId, device, config);
      return undefined;
    }
    return this.addClassicWidget(matchId, type, config.matchId ?? matchId);
  }

  removeWidget(handle: unknown, sport: string, matchId: TrackerMatchId, _type?: string): void {
    if (!matchId) return;
    if (this.hasLmt3(sport))
      callTracker(() => this.window.SIR?.('removeWidget', `#sr-scoreboard-${matchId}`));
    else if (handle) this.removeClassicWidget(handle as ClassicHandle);
  }

  private addLmt3Widget(matchId: TrackerMatchId, device: string, config: object | undefined): void {
    if (!matchId) return;
    const settings = {
      layout: 'single',
      matchId,
      momentum: 'disable',
      scoreboard: device === 'DESK' || device === 'KIOSK' ? 'compact' : 'disable',
      detailedScoreboard: 'disable',
      ...config,
    };
    callTracker(() => this.window.SIR?.('addWidget', `#sr-scoreboard-${matchId}`, 'match.lmtPlus', settings));
  }

  /** `containerId` is the last part of the container's class name: the match id, or an id that the component sets. */
  private addClassicWidget(
    containerId: TrackerMatchId,
    type: string,
    matchId: TrackerMatchId,
  ): ClassicHandle | undefined {
    if (!this.lmtInitialized() || !matchId) return undefined;
    const stats = { matchId, container: `.lmt-container-stats-${containerId}`, showTitle: undefined };
    const tracker = {
      matchId,
      container: `.lmt-container-${containerId}`,
      collapse_enabled: false,
      pitchCrowd: true,
      showPitch: true,
      showSidebar: false,
      showTitle: false,
      sidebarLayout: 'dynamic',
    };
    const widget = {
      name: type === 'stats' ? 'widgets.matchstats' : 'widgets.lmts',
      config: type === 'stats' ? stats : tracker,
      callback: (event: unknown) => console.log(event),
    };
    const handle: ClassicHandle = { removal: new AbortController() };
    const { signal } = handle.removal;
    const add = () => callTracker(() => (handle.name = this.window.SRLive?.addWidget(widget)));
    if (this.window.SRLive) add();
    else this.classicScript?.addEventListener('load', add, { once: true, signal });
    return handle;
  }

  private removeClassicWidget(handle: ClassicHandle): void {
    handle.removal.abort();
    const trackers = this.window.SRLive;
    const { name } = handle;
    if (!trackers || !name) return;
    callTracker(() => {
      const widget = trackers.getWidget(name);
      if (!widget) return;
      widget.pauseFeeds();
      trackers.event.trigger('eventpoller_stop', false, false, 'global');
      trackers.removeWidget(name);
    });
  }

  private hasClassicTracker(sport: string): boolean {
    return this.lmtInitialized() && this.isListed('lmt_sports', sport);
  }

  private hasLmt3(sport: string): boolean {
    return this.lmt3Initialized() && this.isListed('lmt3_sports', sport);
  }

  private isListed(parameter: string, sport: string): boolean {
    return !!this.parameters.getIcParameterValue(parameter)?.split(',').includes(sport);
  }

  private trackerLanguage(): string {
    const language = this.translate.getCurrentLang() ?? '';
    return SERBIAN_LANGUAGES.includes(language) ? 'srl' : language;
  }

  /** Adds the element to the page, which loads its file, after the first screen has been rendered. */
  private addScript(address: string): HTMLScriptElement {
    const script = this.document.createElement('script');
    script.async = true;
    script.src = address;
    void this.firstScreen.whenShown().then(() => {
      const first = this.document.querySelector('script');
      if (first) first.before(script);
      else this.document.head.append(script);
    });
    return script;
  }
}

/** Catches the errors of a tracker's script, so that only its widget fails. */
function callTracker(call: () => void): void {
  try {
    call();
  } catch (error) {
    console.warn('The match tracker failed:', error);
  }
}
