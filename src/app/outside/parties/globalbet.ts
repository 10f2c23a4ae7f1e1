import type { PartyClass } from '../outside-party';
import { addScript, pageGlobals, removeNodeById } from '../page-elements';

/** The frame of virtual sports. */
export function Globalbet<Base extends PartyClass>(base: Base) {
  return class extends base {
    loadGlobalbetScript(frameAddress: string): void {
      const needed = this.needed('globalbet');
      if (!needed) return;
      const [address] = needed;
      const onLoad = () => {
        const isMobile = this.settings.application === 'MOBILE';
        const adapter = pageGlobals()['widgetAdapter'] as
          { registerVirtualSports?(...v: unknown[]): void } | undefined;
        adapter?.registerVirtualSports?.(document.getElementById('globalbet'), frameAddress, {
          sticky: isMobile,
          scrollableElement: isMobile ? document.querySelector('.globalbet-container') : null,
        });
      };
      addScript(address, { attributes: { id: 'globalbet-script' }, onLoad });
    }

    removeGlobalbetScript(): void {
      removeNodeById('globalbet-script');
      removeNodeById('globalbet');
    }
  };
}
