import type { LiveHeader } from '../../offer-data/live/live-records';
import { convertCurrency } from '../../third-party/marketing-payloads';
import { partnerLanguage } from './partner-language';

interface WidgetSettings {
  readonly partnerName: string | null | undefined;
  readonly token: string | null;
  readonly user: string;
  readonly language: string | null | undefined;
  /** In the operator's spelling, such as "km". */
  readonly currency: string | null;
  readonly liveMatch: LiveHeader | null | undefined;
  readonly showOnlyBackButton: boolean;
}

/** Returns the initial configuration of the partner's widget. Unknown values are left out. */
export function widgetConfig({ liveMatch, ...settings }: WidgetSettings): Readonly<Record<string, unknown>> {
  const config = {
    partner_name: settings.partnerName,
    token: settings.token,
    user: settings.user,
    lang: partnerLanguage(settings.language),
    currency: settings.currency && convertCurrency(settings.currency.toUpperCase()),
    game_id: liveMatch?.brMatchId && String(liveMatch.brMatchId),
    game_time: liveMatch && Number(liveMatch.kickOffTime),
    team_home: liveMatch?.home,
    away_home: liveMatch?.away,
    showOnlyBackButton: String(settings.showOnlyBackButton),
  };
  return Object.fromEntries(Object.entries(config).filter(([, value]) => value != null && value !== ''));
}
