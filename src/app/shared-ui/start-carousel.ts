import type { SwiperContainer } from 'swiper/element';

/** In ms: how long each slide is shown. */
const SLIDE_DURATION = 5000;

/**
 * Starts the automatic change of a carousel's slides. Returns `false` if the carousel was removed from the page
 * before it could start.
 */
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

/**
 * Uses its own timer, because Swiper's autoplay requests every animation frame, which takes a third of a phone's
 * CPU time.
 */
function play(carousel: SwiperContainer): void {
  let isInSight = false;
  let timer: ReturnType<typeof setTimeout> | undefined;
  const restartTimer = () => {
    clearTimeout(timer);
    if (isInSight) timer = setTimeout(showNextSlide, SLIDE_DURATION);
  };
  const showNextSlide = () => {
    const { swiper } = carousel;
    // Keep the timer running even with a single slide, because others may be added.
    restartTimer();
    if (isPointedAt(carousel)) return;
    if (swiper.isEnd && !swiper.params.loop) swiper.slideTo(0);
    else swiper.slideNext();
  };
  carousel.addEventListener('swiperslidechange', restartTimer);
  new IntersectionObserver((changes) => {
    isInSight = changes.at(-1)!.isIntersecting;
    restartTimer();
  }).observe(carousel);
}

/**
 * Returns whether the user is pointing at the carousel or touching it. Phones keep `:hover` after a tap, so
 * check `:active` there.
 */
function isPointedAt(carousel: Element): boolean {
  return carousel.matches(matchMedia('(hover: hover)').matches ? ':hover' : ':active');
}
