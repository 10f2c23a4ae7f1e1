import type { With } from '../outside-party';
import { addScript, pageGlobals } from '../page-elements';

/** What the script offers once it has come. */
export interface DeviceScript {
  config(options: object): void;
  getBase64Session(): Promise<string>;
}

/** Knows a device again, whoever uses it. The platform may compare what it is told here. */
export function loadSeonScript({ address, authState, parameters }: With<'address'>): void {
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
      onSuccess: (message: unknown) => console.info('The device is known:', message),
      onError: (error: unknown) => console.warn('The device is not known:', error),
    });
  if (script()) configure();
  else addScript(address, { onLoad: configure });
}
