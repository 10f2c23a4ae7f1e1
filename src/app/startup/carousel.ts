import { firstValueFrom } from 'rxjs';
import { loadBundle } from '../core/start/load-bundle';

/** Registers the two custom elements of the carousel. Slides that are already on the page start to work then. */
export async function registerCarousel(): Promise<void> {
  const { register } = await firstValueFrom(loadBundle(() => import('swiper/element')));
  register();
}
