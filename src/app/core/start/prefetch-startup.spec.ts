import { beforeEach, describe, expect, it, vi } from 'vitest';
import { prefetchStartup } from './prefetch-startup';

const RESPONSES: Record<string, unknown> = {
  properties: { instanceCode: 'korrs', context: 'vudo', context_vudo2: 'restapi', version: '4.2' },
  '/vudo/iParameters.json?instance_code=korrs&application=MOBILE&mobileVersion=4.2': {
    defaultLanguage: 'sr',
    coreDesign: 'dark',
  },
  '/restapi/offer/null/languages?mobileVersion=4.2': ['sr', 'en'],
  '/vudo/async/images.json?imageType=HOME&deviceType=M&recommended=false&ignoreMatches=true&mobileVersion=4.2&locale=sr':
    { ImageWithTranslations: [{ iImage: { id: 7, fileType: '.webp' } }] },
};

describe('prefetchStartup', () => {
  const fetch = vi.fn((address: string) => Promise.resolve(Response.json(RESPONSES[address] ?? {})));
  let page: Window & typeof globalThis;
  let image: { src?: string };

  beforeEach(() => {
    fetch.mockClear();
    localStorage.clear();
    sessionStorage.clear();
    const location = { search: '', pathname: '/' };
    image = {};
    const Image = vi.fn(function () {
      return image;
    });
    page = { fetch, location, localStorage, sessionStorage, innerWidth: 390, Image } as never;
  });
  const addresses = () => fetch.mock.calls.map(([address]) => address);

  it("passes each response to the first matching request, with the texts in the user's language", async () => {
    localStorage.setItem('lang', 'en');
    prefetchStartup(page);
    const texts = '/vudo/translation/korrs/en.json?mobileVersion=4.2';
    await vi.waitFor(() => expect(addresses()).toContain(texts));
    expect(await (await page.fetch('properties')).json()).toEqual(RESPONSES['properties']);
    await page.fetch(texts);
    expect(addresses().filter((address) => address === texts)).toHaveLength(1);
    await page.fetch(texts);
    expect(addresses().filter((address) => address === texts)).toHaveLength(2);
  });

  it('loads the first image of the home page, but only after the application has loaded', async () => {
    prefetchStartup(page);
    await vi.waitFor(() => expect(addresses().at(-1)).toContain('images.json'));
    await new Promise((resolve) => setTimeout(resolve));
    expect(image.src).toBeUndefined();
    await page.fetch('properties');
    await vi.waitFor(() => expect(image.src).toBe('/vudo/img/dark/icimage_7.webp'));
  });

  it('requests no image on other pages', async () => {
    page.location.pathname = '/sr/rezultati';
    prefetchStartup(page);
    await vi.waitFor(() => expect(addresses().at(-1)).toContain('/translation/'));
    await new Promise((resolve) => setTimeout(resolve));
    expect(addresses().at(-1)).toContain('/translation/');
  });

  it('stops prefetching when a cached application already sends its own requests', async () => {
    prefetchStartup(page);
    const own = '/vudo/parametersData.json?mobileVersion=4.2';
    await page.fetch(own);
    await new Promise((resolve) => setTimeout(resolve));
    expect(addresses()).toEqual(['properties', own]);
  });

  it('rejects when the caller aborts the request', async () => {
    fetch.mockReturnValueOnce(new Promise(() => undefined));
    prefetchStartup(page);
    const controller = new AbortController();
    const response = page.fetch('properties', { signal: controller.signal });
    controller.abort(new Error('too late'));
    await expect(response).rejects.toThrow('too late');
  });

  it.each([
    ['a session', () => localStorage.setItem('korvan/auth-token', '"t"')],
    ['a remembered user', () => localStorage.setItem('korvan/rtkn', '"r"')],
    ['an agent', () => sessionStorage.setItem('agent', '7')],
    ['a query', () => (page.location.search = '?extkn=1')],
  ])('prefetches nothing if there is %s', (_, prepare) => {
    prepare();
    prefetchStartup(page);
    expect(fetch).not.toHaveBeenCalled();
  });
});
