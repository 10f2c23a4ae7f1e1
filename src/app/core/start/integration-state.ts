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
    const { error: _, ...former } = this.value;
    this.next({ ...former, ...readIntegrationQuery(query), ready: true, loading: false });
  }
}

/**
 * Returns an empty object without `playMode`, as the site is then not opened by a partner. An invalid parameter
 * is reported in `error`, but does not stop the startup.
 */
export function readIntegrationQuery(query: URLSearchParams): Partial<IntegrationData> {
  const playMode = query.get('playMode')?.toUpperCase();
  if (playMode === undefined) return {};
  const token = query.get('token');
  const languageCode = query.get('languageCode');
  const platform = query.get('platform')?.toUpperCase() ?? null;
  const version = query.get('version');

  const faults = [
    playMode !== 'FUN' && playMode !== 'REAL' && `playMode not valid: ${playMode}`,
    languageCode === null && `languageCode not valid: ${languageCode}`,
    platform !== 'MOB' && platform !== 'DESK' && `platform not valid: ${platform}`,
    version === null && `version not valid: ${version}`,
    playMode === 'REAL' && token === null && 'token is empty for REAL mode',
  ];
  const message = faults.findLast((fault) => fault !== false);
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
