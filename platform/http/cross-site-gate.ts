import { randomUUID } from 'node:crypto';
import type { Gate } from './server.ts';
import { reply } from './router.ts';

const COOKIE = 'XSRF-TOKEN';

/** A page of another site can send the visitor's cookies, but cannot read this one to repeat it in a header. */
export const crossSiteGate: Gate = ({ method, path, header, response }) => {
  if (path.startsWith('/steering/')) return undefined;
  const held = new RegExp(`(?:^|; )${COOKIE}=([^;]+)`).exec(header('cookie') ?? '')?.[1];
  if (!held) response.setHeader('Set-Cookie', `${COOKIE}=${randomUUID()}; Path=/; SameSite=Lax`);
  const safe = method === 'GET' || method === 'HEAD';
  if (safe || !held || header('x-xsrf-token') === held) return undefined;
  return reply(403, { message: 'The cross-site token is missing' });
};
