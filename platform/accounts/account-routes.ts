import { type Exchange, reply } from '../http/router.ts';
import type { Platform } from '../platform.ts';
import type { Account } from './accounts.ts';

export function registerAccounts({ vudo, accounts, sessions }: Platform): void {
  vudo.post('/loginProcess', ({ form }) => {
    const fields = form();
    const account = accounts.byUsername(fields.get('j_username') ?? '');
    if (!account || account.password !== fields.get('j_password')) {
      return reply(401, { status: '3', message: 'Bad credentials' });
    }
    const { token, rtkn, utkn } = sessions.open(account, fields.get('remember_me') === 'true');
    return { token, rtkn, utkn, cstamp: `c${account.info.uuid.slice(-4)}`, uuid: account.info.uuid };
  });
  vudo.get('/logout.html', ({ query, header }) => {
    sessions.close(query.get('auth-token') ?? header('x-auth-token'));
    return '';
  });
  vudo.get('/checkIfSessionExpired.json', ({ query }) => ({
    data: sessions.isExpired(query.get('session') ?? ''),
  }));

  /** Reads of the account; without a session they answer null, as for a visitor. */
  const read = (path: string, answer: (account: Account) => unknown) =>
    vudo.get(path, (exchange: Exchange) => {
      const account = sessions.accountOf(exchange);
      return account ? answer(account) : null;
    });
  read('/profile/iUserInfo.json', (account) => account.info);
  read('/profile/iUserAccount.json', ({ balance, reserved }) => ({ balance, reserved }));
  read('/profile/iUserFreeBetAccount.json', ({ freebet }) => ({ balance: freebet }));
}
