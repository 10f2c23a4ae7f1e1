import { SPORTRADAR_SPORTS } from './sportradar-sports';
import {
  type MarketingGame,
  type MarketingMatch,
  gamePayload,
  given,
  matchPayload,
} from '../marketing-payloads';
import type { PartyClass } from '../outside-party';
import { addScript, pageGlobals, removeNodeById, showData, withQuery } from '../page-elements';

const SPORTRADAR_TAGS = [
  'srt_script_reg_start',
  'srt_script_reg_finish',
  'srt_script_login',
  'srt_script_first_deposit',
  'srt_script_deposit',
  'srt_script_bet_placed',
  'srt_script_match',
  'srt_script_match_betslip',
  'srt_script_game_preview',
  'srt_script_game_selected',
];

/** The ad vendor that shows matches and games again to those who looked at them. */
export function Sportradar<Base extends PartyClass>(base: Base) {
  return class extends base {
    protected sportRadarSportMap: Readonly<Record<string, string>> = {};

    loadSportradarTags(): void {
      const needed = this.needed('sportradar');
      if (!needed) return;
      const [id, host] = needed;
      pageGlobals()['srtmCommands'] ??= [];
      const address = withQuery(`${host}/dist/tag-manager.js`, { id });
      addScript(address, { attributes: { 'data-srtmn': 'srtmCommands' } });
    }

    loadSportradarSportMap(): void {
      this.sportRadarSportMap = SPORTRADAR_SPORTS;
    }

    loadSportradarRegistrationStart(): void {
      this.adEvent('srt_script_reg_start', 'track.user.registration', { action: 'start' });
    }

    loadSportradarRegistrationFinish(userId?: string | null): void {
      if (userId)
        this.adEvent('srt_script_reg_finish', 'track.user.registration', { action: 'complete', userId });
    }

    loadSportradarLogin(userId: string): void {
      this.adEvent('srt_script_login', 'track.user.login', { action: 'complete', userId });
    }

    loadSportradarFirstDeposit(
      userId: string,
      transactionId: string,
      amount: number,
      currency: string,
    ): void {
      const data = {
        action: 'created',
        label: 'first_deposit',
        userId,
        ...given({ transactionId, amount, currency }),
      };
      this.adEvent('srt_script_first_deposit', 'track.betting.deposit', data);
    }

    loadSportradarDeposit(userId: string, transactionId: string, amount: number, currency: string): void {
      const data = { action: 'created', ...given({ userId, transactionId, amount, currency }) };
      this.adEvent('srt_script_deposit', 'track.betting.deposit', data);
    }

    loadSportradarBetPlaced(
      userId: string,
      transactionId: string,
      amount: number,
      currency: string,
      contentIds: readonly (string | number)[],
    ): void {
      if (!this.isAdEventEnabled('track.betting.betPlaced')) return;
      const data = { action: 'created', ...given({ userId, transactionId, amount, currency }) };
      const contents = contentIds?.length ? { contentIds: contentIds.map(String) } : {};
      this.adEvent('srt_script_bet_placed', 'track.betting.betPlaced', { ...data, ...contents });
    }

    loadSportradarMatchPage(match: MarketingMatch | null): void {
      this.matchEvent('srt_script_match', 'srt.retargeting', match);
    }

    /** This event and the next are switched on by each other's names; the vendor's set-up expects it so. */
    loadSportradarMatchBetSlip(match: MarketingMatch | null): void {
      if (this.isAdEventEnabled('casino.betslip'))
        this.matchEvent('srt_script_match_betslip', 'srt.betslip', match);
    }

    loadSportradarCasinoGameSelected(game: MarketingGame | null, image?: string): void {
      if (this.isAdEventEnabled('betting.betslip'))
        this.gameEvent('srt_script_game_selected', 'srt.betslip', game, image);
    }

    loadSportradarCasinoGamePreview(game: MarketingGame | null, image?: string): void {
      this.gameEvent('srt_script_game_preview', 'srt.retargeting', game, image);
    }

    removeSportradarTags(): void {
      SPORTRADAR_TAGS.forEach(removeNodeById);
    }

    updateSportradarTags(): void {
      if (this.property('sportradarTagsId')) this.atEveryNavigation(() => this.removeSportradarTags());
    }

    private adEvent(id: string, event: string, payload: object): void {
      if (!this.property('sportradarTagsId')) return;
      const commands = pageGlobals()['srtmCommands'] as unknown[] | undefined;
      showData('head end', id, { event, payload });
      commands?.push({ event, payload });
    }

    private isAdEventEnabled(name: string): boolean {
      return (this.property('sportradarTagsEvents') ?? '').split(',').includes(name);
    }

    private matchEvent(id: string, event: string, match: MarketingMatch | null): void {
      const sport = match && this.sportRadarSportMap[match.sport];
      if (!sport) return;
      removeNodeById(id);
      this.adEvent(id, event, matchPayload(match, sport, this.translate.getCurrentLang() ?? ''));
    }

    private gameEvent(id: string, event: string, game: MarketingGame | null, image?: string): void {
      if (!game) return;
      removeNodeById(id);
      this.adEvent(id, event, gamePayload(game, image, window.location.origin));
    }
  };
}
