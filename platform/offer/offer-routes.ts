import type { Platform } from '../platform.ts';
import { registerCategories } from './category-routes.ts';
import { betPages } from './markets/bet-pages.ts';
import { catalogueIn } from './markets/catalogue.ts';
import { registerMatches } from './match-routes.ts';

/** Routes for everything that can be bet on before a match, and for the names of markets and tips. */
export function registerOffer(platform: Platform): void {
  const api = platform.rest.withPrefix('/offer/:language');
  api.get('/ttg_lang', ({ params }) => catalogueIn(params['language']!));
  api.get('/bp/:device', () => betPages());
  api.get('/feed', () => platform.feeds.all());
  registerCategories(platform);
  registerMatches(platform);
}
