import { randomUUID } from 'node:crypto';
import { OUTSIDE } from '../outside/party-settings.ts';
import type { Gate } from './server.ts';
import { reply } from './router.ts';

const COOKIE = 'XSRF-TOKEN';
/** Where the pages of the native app come from; they hold no cookies of this site. */
const APP_ORIGINS = ['capacitor://localhost', 'https://localhost', 'http://localhost'];

/**
 * A page of another site can send the visitor's cookies, but cannot read this one to repeat it in a header.
 * Who holds no cookie yet is asked where he comes from. What stands in for outside parties is no part of this site.
 */
export const crossSiteGate: Gate = ({ method, path, header, response }) => {
  if (path.startsWith('/steering/') || path.startsWith(`${OUTSIDE}/`)) return undefined;
  const held = new RegExp(`(?:^|; )${COOKIE}=([^;]+)`).exec(header('cookie') ?? '')?.[1];
  if (!held) response.setHeader('Set-Cookie', `${COOKIE}=${randomUUID()}; Path=/; SameSite=Lax`);
  if (method === 'GET' || method === 'HEAD') return undefined;

  const origin = header('origin');
  const isOwn = !origin || APP_ORIGINS.includes(origin) || origin.split('//')[1] === header('host');
  if (held ? header('x-xsrf-token') === held : isOwn) return undefined;
  return reply(403, { message: 'The cross-site token is missing' });
};
