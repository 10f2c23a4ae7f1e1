/**
 * Runs in the page as the script of the external service. Asks for a username instead of using the camera. Sent
 * to the browser as source text, so it must not use anything outside of this function.
 */
export function faceLoginScript(): void {
  interface Callbacks {
    onSuccess(face: unknown): void;
    onError(error: unknown): void;
  }
  const page = globalThis as unknown as {
    OnBoarding: unknown;
    document: {
      createElement(tag: string): Record<string, unknown> & { append(...children: unknown[]): void };
    };
    navigator: { userAgent: string };
  };
  const element = (tag: string, values: object) => Object.assign(page.document.createElement(tag), values);

  const create = ({ apiURL }: { apiURL: string }) => ({
    isDesktop: !/Mobi|Android/i.test(page.navigator.userAgent),
    warmup: async () => undefined,
    renderLogin(container: { replaceChildren(...children: unknown[]): void }, callbacks: Callbacks) {
      const name = element('input', { value: 'ana', ariaLabel: 'Face', className: 'qz-input' });
      const recognise = async () => {
        const answer = await fetch(`${apiURL}/faces/${encodeURIComponent(String(name['value']))}.json`);
        const face = await answer.json();
        if (answer.ok) callbacks.onSuccess(face);
        else callbacks.onError(face);
      };
      const submitButton = element('button', {
        textContent: 'Foto',
        onclick: recognise,
        className: 'qz-button',
      });
      const frame = element('div', {
        style: 'display: grid; gap: 16px; max-width: 320px; margin: 48px auto; padding: 16px',
      });
      frame.append(name, submitButton);
      container.replaceChildren(frame);
    },
  });
  page.OnBoarding = { create };
}
