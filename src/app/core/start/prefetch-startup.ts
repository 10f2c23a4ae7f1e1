import { freshImages } from '../images/fresh-images';
import type { Properties } from '../settings/app-settings';

/** Storage keys of the session and of the visit's agent. Both are sent with every request. */
const SESSION_KEYS = ['auth-token', 'rtkn', 'utkn', 'cstamp'].map((key) => `korvan/${key}`);
const AGENT_KEY = 'agent';
const DEFAULT_THRESHOLD = 1500;
/** Matches the home page in any language. If it fails to match one, the page requests its image itself. */
const HOME = /^(\/\w+)?(\/(home|pocetna))?\/?$/;
/** Milliseconds after which unused responses are dropped, as they get stale. */
const RESPONSE_LIFETIME = 30_000;

/**
 * Runs as an inline script of the page. Prefetches what the startup needs while the application is downloading,
 * and passes the responses to the application's own requests. Only for guests: responses renew a session, and a
 * query in the address can change any request.
 */
export function prefetchStartup(window: Window & typeof globalThis): void {
  const { localStorage, location } = window;
  const isSet = (key: string) => (localStorage.getItem(key) ?? 'null') !== 'null';
  if (location.search || window.sessionStorage.getItem(AGENT_KEY) || SESSION_KEYS.some(isSet)) return;

  const fetch = window.fetch.bind(window);
  const responses = new Map<unknown, Promise<Response>>();
  const prefetch = (address: string): Promise<Response> => {
    const answer = fetch(address);
    // The reader of the response handles the error. Without this line, the browser would report it as unhandled.
    answer.catch(() => undefined);
    responses.set(address, answer);
    return answer;
  };
  const read = async (address: string) => (await prefetch(address)).clone().json();

  let resolveAppStarted: () => void;
  const appStarted = new Promise<void>((resolve) => (resolveAppStarted = resolve));
  /**
   * Set when the application sends a request that was not prefetched. It was then loaded from the cache, and
   * prefetching is no longer of use.
   */
  let isObsolete = false;
  window.fetch = (input, init) => {
    resolveAppStarted();
    const answer = responses.get(input);
    if (!answer) {
      isObsolete = true;
      return fetch(input, init);
    }
    responses.delete(input);
    const signal = init?.signal;
    const aborted = new Promise<never>((_, reject) => {
      signal?.addEventListener('abort', () => reject(signal.reason));
    });
    return Promise.race([answer, aborted]);
  };
  setTimeout(() => responses.clear(), RESPONSE_LIFETIME);

  // After a failure, the application sends the remaining requests itself.
  prefetchAll().catch(() => undefined);

  async function prefetchAll(): Promise<void> {
    const properties: Properties = await read('properties');
    if (isObsolete) return;
    const { context, context_vudo2, version = '', instanceCode } = properties;
    const threshold = Number(properties.responsiveThreshold) || DEFAULT_THRESHOLD;
    const view = window.innerWidth > threshold ? 'DESKTOP' : 'MOBILE';
    const client = `${view.toLowerCase()}Version=${encodeURIComponent(version)}`;
    const application = properties.applicationTypeOverrider?.['icParams'] || view;

    const settings = Promise.all([
      read(`/${context}/iParameters.json?instance_code=${instanceCode}&application=${application}&${client}`),
      read(`/${context_vudo2}/offer/null/languages?${client}`),
    ]);
    void prefetch(`/${context}/parametersData.json?${client}`);
    void prefetch(`/${context}/isAllowedAccess.json?${client}`);

    const [parameters, languages] = await settings;
    if (isObsolete) return;
    const preferredLanguages = [...location.pathname.split('/').reverse(), localStorage.getItem('lang')];
    const { defaultLanguage = 'en' } = { ...parameters, ...properties };
    const language = preferredLanguages.find((name) => languages.includes(name)) ?? defaultLanguage;

    const edition = properties.translateInstanceCode || instanceCode;
    void prefetch(`/${context}/translation/${edition}/${language}.json?${client}`);

    // The home page starts with an image. Nothing else is prefetched: the application requests the odds while it
    // renders the first page, and requesting them here would delay that.
    if (!HOME.test(location.pathname)) return;
    const images = properties.applicationTypeOverrider?.['images'] || view;
    const device = properties['deviceTypeHomeImg'] || (images === 'DESKTOP' ? 'D' : 'M');
    const pictures = `imageType=HOME&deviceType=${device}&recommended=false&ignoreMatches=true`;
    const set = await read(`/${context}/async/images.json?${pictures}&${client}&locale=${language}`);
    const [first] = freshImages(set, Date.now());
    // Wait until the application has downloaded, so that the image doesn't compete for bandwidth. It then loads
    // while the application initializes.
    await appStarted;
    if (!first) return;
    const { id, fileType } = first.iImage;
    new window.Image().src = `/${context}/img/${parameters.coreDesign}/icimage_${id}${fileType}`;
  }
}
