import type { SwiperContainer } from 'swiper/element';

const MOTION = {
  autoplay: { delay: 5000, pauseOnMouseEnter: true, disableOnInteraction: false },
  slidesPerView: 1,
  speed: 800,
} as const;

/** What nobody sees stands still: its clock asks for every frame, also in a page that was left. */
function playInSight(changes: readonly IntersectionObserverEntry[]): void {
  const { target, isIntersecting } = changes.at(-1)!;
  if (!target.isConnected) return;
  const { autoplay } = (target as SwiperContainer).swiper;
  if (isIntersecting) autoplay.start();
  else autoplay.stop();
}

/** Lets the slides of a carousel follow each other; false when it has left the page before it could. */
export async function startCarousel(
  carousel: SwiperContainer,
  { loop }: { loop: boolean },
): Promise<boolean> {
  await customElements.whenDefined('swiper-container');
  if (!carousel.isConnected) return false;
  const isCalm = matchMedia('(prefers-reduced-motion: reduce)').matches;
  Object.assign(carousel, MOTION, { loop }, isCalm && { autoplay: false });
  carousel.initialize();
  if (!isCalm) new IntersectionObserver(playInSight).observe(carousel);
  return true;
}
