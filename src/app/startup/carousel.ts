import { firstValueFrom } from 'rxjs';
import { clientPart } from '../core/start/client-parts';

/** Gives the page the carousel's two elements; slides that stand there already come alive with them. */
export async function registerCarousel(): Promise<void> {
  const { register } = await firstValueFrom(clientPart(() => import('swiper/element')));
  register();
}
