import { randomUUID } from 'node:crypto';
import { EXTERNAL_PATH } from '../third-party/third-party-settings.ts';
import type { Middleware } from './server.ts';
import { reply } from './router.ts';

const COOKIE = 'XSRF-TOKEN';
/** Origins of the native app's pages, which have no cookies of this site. */
const APP_ORIGINS = ['capacitor://localhost', 'https://localhost', 'http://localhost'];

/**
 * Protects against CSRF. Another site can send the visitor's cookies, but can't read them to copy the token into
 * a header. Visitors without a cookie are checked by the `Origin` header. The stand-ins for third-party services
 * are not protected, because they don't belong to this site.
 */
export const csrfProtection: Middleware = ({ method, path, header, cookie, response }) => {
  if (path.startsWith('/steering/') || path.startsWith(`${EXTERNAL_PATH}/`)) return undefined;
  const cookieToken = cookie(COOKIE);
  if (!cookieToken) response.setHeader('Set-Cookie', `${COOKIE}=${randomUUID()}; Path=/; SameSite=Lax`);
  if (method === 'GET' || method === 'HEAD') return undefined;

  const origin = header('origin');
  const isOwn = !origin || APP_ORIGINS.includes(origin) || origin.split('//')[1] === header('host');
  if (cookieToken ? header('x-xsrf-token') === cookieToken : isOwn) return undefined;
  return reply(403, { message: 'The cross-site token is missing' });
};
