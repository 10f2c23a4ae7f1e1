import { forUsers } from '../../accounts/for-users.ts';
import { refused, translateFor } from '../../http/envelope.ts';
import type { Platform } from '../../platform.ts';
import { localizedText } from '../../texts/localized-text.ts';
import type { VoucherKind } from './vouchers.ts';

const ROBOT = localizedText(
  'Nismo sigurni da niste robot. Pokušajte ponovo.',
  'We could not confirm that you are not a robot. Please try again.',
  'Не сме сигурни дека не сте робот. Обидете се повторно.',
);

export function registerVouchers({ vudo, steering, sessions, vouchers, captcha }: Platform): void {
  vudo.post(
    '/profile/activateVoucher.json',
    forUsers(sessions, (account, exchange) => {
      const { code, pin } = Object.fromEntries(exchange.form());
      return vouchers.redeem(account, exchange, 'PIN', code, pin);
    }),
  );
  vudo.put(
    '/profile/executeXPayTransaction.json',
    forUsers(sessions, (account, exchange) => {
      const request = exchange.json<{ code: string; captcha: string; voucherType: '1' | '2' }>();
      if (!captcha.redeem(request.captcha, 'registration')) return refused(translateFor(exchange, ROBOT));
      return vouchers.redeem(
        account,
        exchange,
        request.voucherType === '1' ? 'XBON' : 'KLIKER',
        request.code,
      );
    }),
  );
  vudo.post(
    '/aircash/activate-a-bon.html.html',
    forUsers(sessions, (account, exchange) =>
      vouchers.redeem(account, exchange, 'A_BON', exchange.query.get('couponCode')),
    ),
  );
  steering.post('/vouchers', ({ json }) => {
    const { kind, amount } = json<{ kind: VoucherKind; amount: number }>();
    return vouchers.sell(kind, amount);
  });
}
