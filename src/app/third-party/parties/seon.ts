import type { ContextWith } from '../party-context';
import { addScript, pageGlobals } from '../page-elements';

/** The API of the loaded script. */
export interface DeviceScript {
  config(options: object): void;
  getBase64Session(): Promise<string>;
}

/**
 * Loads the device fingerprinting against fraud. The script gets the session token, because the platform may
 * compare it.
 */
export function loadSeonScript({ address, authState, parameters }: ContextWith<'address'>): void {
  const script = () => pageGlobals()['seon'] as DeviceScript | undefined;
  const configure = () =>
    script()?.config({
      host: parameters.getIcParameterValue('seonHost'),
      session_id: authState.getToken(),
      audio_fingerprint: true,
      canvas_fingerprint: true,
      webgl_fingerprint: true,
      silent_mode: false,
      max_proxy_delay: 1000,
      onSuccess: (message: unknown) => console.info('Sent the device fingerprint:', message),
      onError: (error: unknown) => console.warn('Could not send the device fingerprint:', error),
    });
  if (script()) configure();
  else addScript(address, { onLoad: configure });
}
