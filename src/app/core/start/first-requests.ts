import { freshImages } from '../images/fresh-images';
import type { Properties } from '../settings/app-settings';

/** Where the device keeps a session, and the agent of this visit: both go with every request. */
const SESSION_KEYS = ['auth-token', 'rtkn', 'utkn', 'cstamp'].map((key) => `korvan/${key}`);
const AGENT_KEY = 'agent';
const DEFAULT_THRESHOLD = 1500;
/** The home page in any language; where this errs, the page asks for its picture itself. */
const HOME = /^(\/\w+)?(\/(home|pocetna))?\/?$/;
/** What nobody has fetched by then was not needed, and grows old. */
const LIFETIME = 30_000;

/**
 * Stands in the page itself and asks for what the start needs while the program is still on its way; the
 * program's own request for the same address then gets that answer. Only a guest's start is foreseen: a session
 * is renewed by the answers, and a query in the address can mean anything.
 */
export function askAhead(window: Window & typeof globalThis): void {
  const { localStorage, location } = window;
  const isSet = (key: string) => (localStorage.getItem(key) ?? 'null') !== 'null';
  if (location.search || window.sessionStorage.getItem(AGENT_KEY) || SESSION_KEYS.some(isSet)) return;

  const fetch = window.fetch.bind(window);
  const answers = new Map<unknown, Promise<Response>>();
  const ask = (address: string): Promise<Response> => {
    const answer = fetch(address);
    answer.catch(() => 'Whoever wants it hears of it.');
    answers.set(address, answer);
    return answer;
  };
  const read = async (address: string) => (await ask(address)).clone().json();

  let programCame: () => void;
  const program = new Promise<void>((resolve) => (programCame = resolve));
  /** A program that was kept from the last visit is there at once, and asks by itself. */
  let isOvertaken = false;
  window.fetch = (input, init) => {
    programCame();
    const answer = answers.get(input);
    if (!answer) {
      isOvertaken = true;
      return fetch(input, init);
    }
    answers.delete(input);
    const signal = init?.signal;
    const given = new Promise<never>((_, reject) => {
      signal?.addEventListener('abort', () => reject(signal.reason));
    });
    return Promise.race([answer, given]);
  };
  setTimeout(() => answers.clear(), LIFETIME);

  void askForAll().catch(() => 'The program asks for the rest by itself.');

  async function askForAll(): Promise<void> {
    const properties: Properties = await read('properties');
    if (isOvertaken) return;
    const { context, context_vudo2, version = '', instanceCode } = properties;
    const threshold = Number(properties.responsiveThreshold) || DEFAULT_THRESHOLD;
    const view = window.innerWidth > threshold ? 'DESKTOP' : 'MOBILE';
    const client = `${view.toLowerCase()}Version=${encodeURIComponent(version)}`;
    const application = properties.applicationTypeOverrider?.['icParams'] || view;

    const settings = Promise.all([
      read(`/${context}/iParameters.json?instance_code=${instanceCode}&application=${application}&${client}`),
      read(`/${context_vudo2}/offer/null/languages?${client}`),
    ]);
    void ask(`/${context}/parametersData.json?${client}`);
    void ask(`/${context}/isAllowedAccess.json?${client}`);

    const [parameters, languages] = await settings;
    if (isOvertaken) return;
    const wished = [...location.pathname.split('/').reverse(), localStorage.getItem('lang')];
    const { defaultLanguage = 'en' } = { ...parameters, ...properties };
    const language = wished.find((name) => languages.includes(name)) ?? defaultLanguage;

    const edition = properties.translateInstanceCode || instanceCode;
    void ask(`/${context}/translation/${edition}/${language}.json?${client}`);

    // The home page begins with a picture. Nothing after it: what the odds need comes while the program draws the
    // first page, and here it would hold that up.
    if (!HOME.test(location.pathname)) return;
    const images = properties.applicationTypeOverrider?.['images'] || view;
    const device = properties['deviceTypeHomeImg'] || (images === 'DESKTOP' ? 'D' : 'M');
    const pictures = `imageType=HOME&deviceType=${device}&recommended=false&ignoreMatches=true`;
    const set = await read(`/${context}/async/images.json?${pictures}&${client}&locale=${language}`);
    const [first] = freshImages(set, Date.now());
    // It would share the line with the program: it comes when that is there, and makes itself ready.
    await program;
    if (!first) return;
    const { id, fileType } = first.iImage;
    new window.Image().src = `/${context}/img/${parameters.coreDesign}/icimage_${id}${fileType}`;
  }
}
