import { scriptReply } from '../../http/browser-script.ts';
import { htmlReply } from '../../http/html-page.ts';
import { type Router, reply } from '../../http/router.ts';
import type { LiveMatch } from '../../live/live-match.ts';
import { clockOf } from '../../live/score-board.ts';
import { wave } from '../../offer/seeded-random.ts';
import { scoreOf } from '../../offer/play/course.ts';
import { providersOf } from '../../offer/providers.ts';
import type { Platform } from '../../platform.ts';
import { translate, localizedText } from '../../texts/localized-text.ts';
import { type TrackedMatch, matchTrackers } from './match-trackers.ts';

const ATTACK_LASTS = 20_000;
const STATISTICS = [
  ['CORNERS', localizedText('Korneri', 'Corners', 'Корнери')],
  ['YC', localizedText('Žuti kartoni', 'Yellow cards', 'Жолти картони')],
  ['RC', localizedText('Crveni kartoni', 'Red cards', 'Црвени картони')],
] as const;

/**
 * Stands in for the two providers of match trackers: the script of one draws into the client's page, the other
 * has pages for iframes. Both pass on the responses of `matches/` unchanged, so a fault for that path simulates
 * late, missing or invalid data.
 */
export function registerMatchTrackers(external: Router, { live }: Platform): void {
  const tracker = external.withPrefix('/match-tracker');
  tracker.get('/classic.js', () => scriptReply(matchTrackers, 'SRLive'));
  tracker.get('/plus.js', () => scriptReply(matchTrackers, 'SIR'));

  tracker.get('/matches/:id.json', ({ params, query }) => {
    const { id } = params;
    const found = live.all().find(({ match }) => {
      const { brMatchId, externalId } = providersOf(match);
      return id === String(brMatchId) || externalId.endsWith(`_${id}`);
    });
    return found
      ? trackedMatch(found, live.now(), query.get('lang') ?? '')
      : reply(404, { message: 'This match is not tracked' });
  });

  // Collapsed until the surrounding page sends the mode "extended".
  tracker.get('/frames/:kind', ({ params, query }) => {
    const kind = params['kind'] === 'statistics' ? 'match.stats' : 'match.lmtPlus';
    const command = JSON.stringify(['addWidget', '#match', kind, { matchId: Number(query.get('id')) }]);
    return htmlReply(`<!doctype html>
<html lang="${query.get('lang')?.replace(/\W/g, '') ?? ''}">
  <meta charset="utf-8">
  <title>${kind}</title>
  <style>
    body { margin: 0; background: #0d2b20 }
    .tracked { box-sizing: border-box; grid-template-rows: auto 1fr; height: 100vh }
    .tracked .pitch { height: auto }
    .collapsed .tracked > :last-child { display: none }
  </style>
  <body class="collapsed">
  <div id="match"></div>
  <script>onmessage = ({ data }) => document.body.classList.toggle('collapsed', data.mode !== 'extended');</script>
  <script src="../plus.js"></script>
  <script>SIR(...${command});</script>
</html>`);
  });
}

function trackedMatch(found: LiveMatch, now: number, language: string): TrackedMatch {
  const { match } = found;
  const board = found.boardAt(now);
  const { cm } = clockOf(match.sport, board, now - match.kickOff);
  return {
    sides: [match.home, match.away],
    score: scoreOf(match.sport, board),
    clock: cm ? `${cm}'` : '',
    attack: 0.5 + 0.45 * wave(match.id, now, ATTACK_LASTS),
    // Only football has statistics. Before the first corner or card, its board has no counts yet.
    statistics:
      match.sport === 'S'
        ? STATISTICS.map(([count, name]) => [translate(name, language), ...(board.counts?.[count] ?? [0, 0])])
        : [],
  };
}
