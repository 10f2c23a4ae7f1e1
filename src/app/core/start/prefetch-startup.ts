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
  const { localStorage, location, sessionStorage } = window;
  const isSet = (key: string) => (localStorage.getItem(key) ?? 'null') !== 'null';
  if (location.search || sessionStorage.getItem(AGENT_KEY) || SESSION_KEYS.some(isSet)) return;
  // After a failure, the application sends the remaining requests itself.
  prefetchAll(window, new Prefetcher(window)).catch(() => undefined);
}

/** Sends requests in advance. When the application sends the same requests, it gets these responses. */
class Prefetcher {
  /** Resolves when the application sends its first request. */
  readonly appStarted: Promise<void>;
  /**
   * Set when the application sends a request that was not prefetched. It was then loaded from the cache, and
   * prefetching is no longer of use.
   */
  isObsolete = false;

  private readonly fetch: typeof window.fetch;
  private readonly responses = new Map<unknown, Promise<Response>>();

  constructor(window: Window & typeof globalThis) {
    this.fetch = window.fetch.bind(window);
    this.appStarted = new Promise((resolve) => {
      window.fetch = (input, init) => {
        resolve();
        return this.respond(input, init);
      };
    });
    setTimeout(() => this.responses.clear(), RESPONSE_LIFETIME);
  }

  send(address: string): Promise<Response> {
    const response = this.fetch(address);
    // The reader of the response handles the error. Without this line, the browser would report it as unhandled.
    response.catch(() => undefined);
    this.responses.set(address, response);
    return response;
  }

  /** Sends a request and reads its response, which the application also gets. */
  async read(address: string) {
    return (await this.send(address)).clone().json();
  }

  private respond(input: RequestInfo | URL, init?: RequestInit): Promise<Response> {
    const response = this.responses.get(input);
    if (!response) {
      this.isObsolete = true;
      return this.fetch(input, init);
    }
    this.responses.delete(input);
    const signal = init?.signal;
    const aborted = new Promise<never>((_, reject) => {
      signal?.addEventListener('abort', () => reject(signal.reason));
    });
    return Promise.race([response, aborted]);
  }
}

async function prefetchAll(window: Window & typeof globalThis, prefetcher: Prefetcher): Promise<void> {
  const { localStorage, location } = window;
  const properties: Properties = await prefetcher.read('properties');
  if (prefetcher.isObsolete) return;
  const { context, context_vudo2, version = '', instanceCode } = properties;
  const threshold = Number(properties.responsiveThreshold) || DEFAULT_THRESHOLD;
  const view = window.innerWidth > threshold ? 'DESKTOP' : 'MOBILE';
  const client = `${view.toLowerCase()}Version=${encodeURIComponent(version)}`;
  const application = properties.applicationTypeOverrider?.['icParams'] || view;

  const settings = Promise.all([
    prefetcher.read(
      `/${context}/iParameters.json?instance_code=${instanceCode}&application=${application}&${client}`,
    ),
    prefetcher.read(`/${context_vudo2}/offer/null/languages?${client}`),
  ]);
  void prefetcher.send(`/${context}/parametersData.json?${client}`);
  void prefetcher.send(`/${context}/isAllowedAccess.json?${client}`);

  const [parameters, languages] = await settings;
  if (prefetcher.isObsolete) return;
  // `RouterService.getLanguage` chooses the language in the same way.
  const preferredLanguages = [...location.pathname.split('/').reverse(), localStorage.getItem('lang')];
  const { defaultLanguage = 'en' } = { ...parameters, ...properties };
  const language = preferredLanguages.find((name) => languages.includes(name)) ?? defaultLanguage;

  const edition = properties.translateInstanceCode || instanceCode;
  void prefetcher.send(`/${context}/translation/${edition}/${language}.json?${client}`);

  // The home page starts with an image. Nothing else is prefetched: the application requests the odds while it
  // renders the first page, and requesting them here would delay that.
  if (!HOME.test(location.pathname)) return;
  const images = properties.applicationTypeOverrider?.['images'] || view;
  const device = properties['deviceTypeHomeImg'] || (images === 'DESKTOP' ? 'D' : 'M');
  const query = `imageType=HOME&deviceType=${device}&recommended=false&ignoreMatches=true`;
  const set = await prefetcher.read(`/${context}/async/images.json?${query}&${client}&locale=${language}`);
  const [first] = freshImages(set, Date.now());
  // Wait until the application has downloaded, so that the image doesn't compete for bandwidth. It then loads
  // while the application initializes.
  await prefetcher.appStarted;
  if (!first) return;
  const { id, fileType } = first.iImage;
  new window.Image().src = `/${context}/img/${parameters.coreDesign}/icimage_${id}${fileType}`;
}
