import { reply } from '../http/router.ts';
import type { Platform } from '../platform.ts';
import { registerAccountSteering } from './account-steering.ts';
import { logIn, openSession } from './log-in.ts';
import { registerLimits } from './limit-routes.ts';
import { registerProfile } from './profile-routes.ts';
import { registerSettings } from './settings-routes.ts';

export function registerAccounts(platform: Platform): void {
  registerLogin(platform);
  registerProfile(platform);
  registerSettings(platform);
  registerLimits(platform);
  registerAccountSteering(platform);
}

function registerLogin({ vudo, steering, edition, accounts, sessions }: Platform): void {
  vudo.post('/loginProcess', ({ form }) => {
    const fields = form();
    const account = accounts.byUsername(fields.get('j_username') ?? '');
    if (!account || account.password !== fields.get('j_password')) {
      return reply(401, { status: '3', message: 'Bad credentials' });
    }
    return logIn(sessions, account, fields.get('remember_me') === 'true');
  });
  vudo.get('/logout.html', ({ query, header }) => {
    sessions.close(query.get('auth-token') ?? undefined);
    sessions.close(header('x-auth-token'));
    return reply(200, '', { auth: 'false' });
  });
  vudo.get('/checkIfSessionExpired.json', ({ query }) => ({
    data: sessions.isExpired(query.get('session') ?? ''),
  }));

  /** Logs a player in with the token that a partner has received for them. */
  const partnerLogin = (token: unknown, isComplete: boolean) => {
    const player = isComplete && typeof token === 'string' ? sessions.redeem(token) : null;
    return player
      ? { vudoResponseStatus: 'OK', data: openSession(sessions, player) }
      : { vudoResponseStatus: 'ERROR', message: 'The partner login is not valid' };
  };
  vudo.post('/oryx/login.json', ({ json }) => {
    const { token, currency, version } = json<Record<string, unknown>>();
    return partnerLogin(token, !!currency && !!version);
  });
  vudo.post('/easit/login.json', ({ json }) => {
    const { accessCode, languageCode, currency } = json<Record<string, unknown>>();
    return partnerLogin(accessCode, !!currency && edition.languages.includes(String(languageCode)));
  });

  steering.post('/sessions/length', ({ json }) => {
    sessions.lifetime = json<number>();
    return { length: sessions.lifetime };
  });
  steering.post('/sessions/:username/expire', ({ params }) => ({
    ended: sessions.expire(params['username']!),
  }));
  steering.post('/sessions/:username/renew', ({ params }) => {
    sessions.renew(params['username']!);
    return {};
  });
  steering.post('/sessions/:username/hand-over', ({ params }) => ({
    token: sessions.createOneTimeToken(params['username']!),
  }));
}
