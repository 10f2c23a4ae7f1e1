import { scriptReply } from '../../http/browser-script.ts';
import { type Router, reply } from '../../http/router.ts';
import { fingerprintScript } from './fingerprint-script.ts';

/** Stands in for the external service that recognises devices. */
export function registerFingerprint(external: Router): void {
  external.get('/fingerprint/agent.js', () => scriptReply(fingerprintScript));
  external.post('/fingerprint/sessions', ({ body }) => reply(200, Buffer.from(body).toString('base64')));
}
