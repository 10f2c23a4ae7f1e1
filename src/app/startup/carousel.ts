import { firstValueFrom } from 'rxjs';
import { clientPart } from '../core/start/client-parts';

/** Registers the two custom elements of the carousel. Slides that are already on the page start to work then. */
export async function registerCarousel(): Promise<void> {
  const { register } = await firstValueFrom(clientPart(() => import('swiper/element')));
  register();
}
