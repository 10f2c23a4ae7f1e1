import type { SwiperContainer } from 'swiper/element';

const MOTION = {
  autoplay: { delay: 5000, pauseOnMouseEnter: true, disableOnInteraction: false },
  slidesPerView: 1,
  speed: 800,
} as const;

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
  return true;
}
