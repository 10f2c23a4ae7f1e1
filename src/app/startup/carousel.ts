/** Gives the page the carousel's two elements; slides that stand there already come alive with them. */
export async function registerCarousel(): Promise<void> {
  const { register } = await import('swiper/element/bundle');
  register();
}
