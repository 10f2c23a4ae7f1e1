import { type Router, reply } from '../../http/router.ts';
import { fingerprintScript } from './fingerprint-script.ts';

/** Stands in for the external service that recognises devices. */
export function registerFingerprint(external: Router): void {
  external.get('/fingerprint/agent.js', () =>
    reply(200, `(${fingerprintScript})();`, { 'Content-Type': 'text/javascript; charset=utf-8' }),
  );
  external.post('/fingerprint/sessions', ({ body }) => reply(200, Buffer.from(body).toString('base64')));
}
