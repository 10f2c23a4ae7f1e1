import type { SwiperContainer } from 'swiper/element';

/** How long each slide stands, in ms. */
const REST = 5000;

/** Lets the slides of a carousel follow each other; false when it has left the page before it could. */
export async function startCarousel(
  carousel: SwiperContainer,
  { loop }: { loop: boolean },
): Promise<boolean> {
  await customElements.whenDefined('swiper-container');
  if (!carousel.isConnected) return false;
  Object.assign(carousel, { loop, slidesPerView: 1, speed: 800 });
  carousel.initialize();
  if (!matchMedia('(prefers-reduced-motion: reduce)').matches) play(carousel);
  return true;
}

/** With a timer of our own: the carousel's asks for every frame, which costs a phone a third of its time. */
function play(carousel: SwiperContainer): void {
  let isInSight = false;
  let turn: ReturnType<typeof setTimeout> | undefined;
  const rest = () => {
    clearTimeout(turn);
    if (isInSight) turn = setTimeout(goOn, REST);
  };
  const goOn = () => {
    const { swiper } = carousel;
    // Also with a single slide: others may come.
    rest();
    if (isHeld(carousel)) return;
    if (swiper.isEnd && !swiper.params.loop) swiper.slideTo(0);
    else swiper.slideNext();
  };
  carousel.addEventListener('swiperslidechange', rest);
  new IntersectionObserver((changes) => {
    isInSight = changes.at(-1)!.isIntersecting;
    rest();
  }).observe(carousel);
}

/** A mouse over it or a finger on it; on a phone the last tap would count as a mouse that stays. */
function isHeld(carousel: Element): boolean {
  return carousel.matches(matchMedia('(hover: hover)').matches ? ':hover' : ':active');
}
