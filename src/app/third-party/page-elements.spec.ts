import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import {
  addNoscript,
  addScript,
  command,
  defineCommandQueue,
  pageGlobals,
  addDataElement,
} from './page-elements';

const settled = () => new Promise((resolve) => setTimeout(resolve));
const scripts = () => [...document.head.querySelectorAll('script')];

describe('page elements of third parties', () => {
  beforeEach(() => document.head.replaceChildren());
  afterEach(() => delete pageGlobals()['party']);

  it('loads a script once and calls every onLoad, even if added after loading', async () => {
    const callback = vi.fn();
    expect(addScript('/once.js', { onLoad: callback })).toBe(true);
    expect(addScript('/once.js', { onLoad: callback })).toBe(false);
    scripts()[0]!.dispatchEvent(new Event('load'));
    await settled();
    addScript('/once.js', { onLoad: callback });
    await settled();
    expect(scripts()).toHaveLength(1);
    expect(callback).toHaveBeenCalledTimes(3);
  });

  it('removes a script that failed to load, and loads it again on the next call', async () => {
    const callback = vi.fn();
    addScript('/late.js');
    scripts()[0]!.dispatchEvent(new Event('error'));
    expect(scripts()).toHaveLength(0);
    addScript('/late.js', { onLoad: callback });
    scripts()[0]!.dispatchEvent(new Event('load'));
    await settled();
    expect(callback).toHaveBeenCalledOnce();
  });

  it('logs errors of third-party code instead of throwing them', async () => {
    const warn = vi.spyOn(console, 'warn').mockReturnValue();
    const fail = () => {
      throw new Error('broken party');
    };
    pageGlobals()['party'] = fail;
    command('party', 'hello');
    addScript('/broken.js', { onLoad: fail });
    scripts()[0]!.dispatchEvent(new Event('load'));
    await settled();
    expect(warn).toHaveBeenCalledTimes(2);
  });

  it('queues calls until the library takes them over', () => {
    defineCommandQueue('party', { queueKey: 'calls', libraryKey: 'library' });
    command('party', 'init', 1);
    const party = pageGlobals()['party'] as { calls: unknown[]; library?: unknown };
    expect(party.calls).toEqual([['init', 1]]);
    party.library = vi.fn();
    defineCommandQueue('party', { queueKey: 'calls', libraryKey: 'library' });
    command('party', 'track', 2);
    expect(party.library).toHaveBeenCalledWith('track', 2);
    expect(party.calls).toHaveLength(1);
  });

  it('never interprets values as HTML', () => {
    const hostile = `"'</script><img src=x onerror=alert(1)>`;
    addDataElement('head end', 'data', [hostile]);
    addNoscript('head end', { id: 'none' }, 'img', { src: hostile });
    expect(JSON.parse(document.getElementById('data')!.textContent)).toEqual([hostile]);
    expect(document.head.querySelector('img')).toBeNull();
    const shown = new DOMParser().parseFromString(document.getElementById('none')!.textContent, 'text/html');
    expect([...shown.querySelectorAll('*')].map(({ localName }) => localName)).toEqual([
      'html',
      'head',
      'body',
      'img',
    ]);
    expect(shown.querySelector('img')!.getAttribute('src')).toBe(hostile);
  });
});
