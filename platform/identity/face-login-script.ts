/**
 * Runs in the page as the script of the external service. Asks for a username instead of using the camera. Sent
 * to the browser as source text, so it must not use anything outside of this function.
 */
export function faceLoginScript(): void {
  interface Callbacks {
    onSuccess(face: unknown): void;
    onError(error: unknown): void;
  }
  const create = ({ apiURL }: { apiURL: string }) => ({
    isDesktop: !/Mobi|Android/i.test(navigator.userAgent),
    warmup: async () => undefined,
    renderLogin(container: HTMLElement, callbacks: Callbacks) {
      const name = document.createElement('input');
      Object.assign(name, { value: 'ana', ariaLabel: 'Face', className: 'qz-input' });
      const recognise = async () => {
        const response = await fetch(`${apiURL}/faces/${encodeURIComponent(name.value)}.json`);
        const face = await response.json();
        if (response.ok) callbacks.onSuccess(face);
        else callbacks.onError(face);
      };
      const submitButton = document.createElement('button');
      Object.assign(submitButton, { textContent: 'Foto', className: 'qz-button', onclick: recognise });
      const frame = document.createElement('div');
      frame.style.cssText = 'display: grid; gap: 16px; max-width: 320px; margin: 48px auto; padding: 16px';
      frame.append(name, submitButton);
      container.replaceChildren(frame);
    },
  });
  Object.assign(window, { OnBoarding: { create } });
}
