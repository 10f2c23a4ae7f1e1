import { Service } from '@angular/core';
import { BehaviorSubject } from 'rxjs';

/** State of a start inside a partner's site, which passes its player in the page address. */
export interface IntegrationData {
  readonly token: string | null;
  readonly languageCode: string | null;
  readonly playMode: string | null;
  readonly currency: string | null;
  readonly platform: string | null;
  readonly version: string | null;
  readonly ready: boolean;
  readonly loading: boolean;
  readonly error?: { readonly message: string; readonly name: string };
  readonly accessCode: string | null;
}

const INITIAL: IntegrationData = {
  token: null,
  languageCode: null,
  playMode: null,
  currency: null,
  platform: null,
  version: null,
  ready: false,
  loading: false,
  accessCode: null,
};

@Service()
export class IntegrationState extends BehaviorSubject<IntegrationData> {
  constructor() {
    super(INITIAL);
  }

  /** Reads the partner's parameters from the query of the page. */
  initIntegrationData(query: URLSearchParams): void {
    const { error: _, ...previous } = this.value;
    this.next({ ...previous, ...readIntegrationQuery(query), ready: true, loading: false });
  }
}

/**
 * Returns an empty object without `playMode`, as the site is then not opened by a partner. The last invalid
 * parameter is reported in `error`, but does not stop the startup.
 */
export function readIntegrationQuery(query: URLSearchParams): Partial<IntegrationData> {
  const playMode = query.get('playMode')?.toUpperCase();
  if (playMode === undefined) return {};
  const token = query.get('token');
  const languageCode = query.get('languageCode');
  const platform = query.get('platform')?.toUpperCase() ?? null;
  const version = query.get('version');

  let message: string | undefined;
  if (playMode !== 'FUN' && playMode !== 'REAL') message = `playMode not valid: ${playMode}`;
  if (languageCode === null) message = 'languageCode not valid: null';
  if (platform !== 'MOB' && platform !== 'DESK') message = `platform not valid: ${platform}`;
  if (version === null) message = 'version not valid: null';
  if (playMode === 'REAL' && token === null) message = 'token is empty for REAL mode';
  return {
    token,
    languageCode,
    playMode,
    currency: query.get('currency'),
    platform,
    version,
    ...(message && { error: { message, name: 'Integration Error' } }),
  };
}
