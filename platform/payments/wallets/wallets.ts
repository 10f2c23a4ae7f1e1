import { randomUUID } from 'node:crypto';
import type { Account } from '../../accounts/accounts.ts';
import { forUsers } from '../../accounts/for-users.ts';
import { accepted, translateFor } from '../../http/envelope.ts';
import { type Router, reply } from '../../http/router.ts';
import type { Platform } from '../../platform.ts';
import { localizedText } from '../../texts/localized-text.ts';
import { createDepositCheck } from '../deposit-limits.ts';
import type { OpenPaymentPage } from '../payment-page.ts';

/** Cookie that identifies the user on the platform's own pages, which are opened without the session token. */
const COOKIE = 'payer';

const INSTANT = localizedText('Instant plaćanje', 'Instant payment', 'Инстант плаќање');
const TIZI = localizedText('Tizi novčanik', 'Tizi wallet', 'Tizi паричник');
const TCASH = localizedText('T-cash novčanik', 'T-cash wallet', 'T-cash паричник');

/** Payment methods with an external page. The client learns the result only from the notification of the deposit. */
export function registerWallets(external: Router, platform: Platform, openPage: OpenPaymentPage): void {
  const { vudo, sessions, accounts, edition, middleware } = platform;
  const payers = new Map<string, Account>();
  const refusalOf = createDepositCheck(platform, 'VUDO_SPINEPAY_MIN_AMOUNT', 'VUDO_SPINEPAY_MAX_AMOUNT');

  middleware.push((exchange) => {
    const account = sessions.accountOf(exchange);
    if (!account || !exchange.path.endsWith('/profile/iUserInfo.json')) return;
    const token = randomUUID();
    payers.set(token, account);
    const path = `/${edition.properties.context}/spinePay`;
    exchange.response.appendHeader('Set-Cookie', `${COOKIE}=${token}; Path=${path}; HttpOnly; SameSite=Lax`);
  });
  vudo.get('/spinePay/transaction/init.html', (exchange) => {
    const { query, header, cookie } = exchange;
    const account =
      accounts.all().find(({ info }) => info.uuid === query.get('u')) ?? payers.get(cookie(COOKIE) ?? '');
    const amount = Number(query.get('amount'));
    if (!account) return reply(400, 'There is no such account');
    const refusal = refusalOf(account, amount);
    if (refusal) return reply(400, translateFor(exchange, refusal));
    const returnTo = query.get('backUrl') ?? undefined;
    const isOwn = !returnTo || (URL.canParse(returnTo) && new URL(returnTo).host === header('host'));
    if (!isOwn) return reply(400, 'This page is not ours');
    const page = openPage({ account, depositAccount: 'SPINE_PAY', title: INSTANT, amount, returnTo });
    return reply(303, '', { Location: page });
  });
  vudo.get(
    '/tizi/request-url.json',
    forUsers(sessions, (account, { header }) =>
      accepted(`http://${header('host')}${openPage({ account, depositAccount: 'TIZI', title: TIZI })}`),
    ),
  );
  external.get('/t-cash/:wallet/:code', ({ params }) => {
    const account = accounts.all().find(({ info }) => info['code'] === params['code']);
    if (!account) return reply(404, 'There is no such account');
    return reply(303, '', { Location: openPage({ account, depositAccount: 'TCASH', title: TCASH }) });
  });
}
