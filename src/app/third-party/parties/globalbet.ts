import type { ContextWith } from '../party-context';
import { addScript, pageGlobals, removeNodeById } from '../page-elements';

/** Loads the iframe with virtual sports. */
export function loadGlobalbetScript(
  { address, settings }: ContextWith<'address'>,
  frameAddress: string,
): void {
  const onLoad = () => {
    const container = document.getElementById('globalbet');
    if (!container) return;
    const isMobile = settings.application === 'MOBILE';
    const adapter = pageGlobals()['widgetAdapter'] as
      { registerVirtualSports?(...v: unknown[]): void } | undefined;
    adapter?.registerVirtualSports?.(container, frameAddress, {
      sticky: isMobile,
      scrollableElement: isMobile ? document.querySelector('.globalbet-container') : null,
    });
  };
  addScript(address, { attributes: { id: 'globalbet-script' }, onLoad });
}

export function removeGlobalbetScript(): void {
  removeNodeById('globalbet-script');
  removeNodeById('globalbet');
}
