import { expect, it } from 'vitest';
import { DEPOSIT_METHODS, type PaymentMethodConditions, availableMethods } from './payment-methods';

it.each<[string[], Partial<PaymentMethodConditions>, string[]]>([
  [[], {}, []],
  [['VUDO_ENABLE_MONRI'], {}, ['MONRI_PAYMENT', 'BET_PLACES_PAYIN']],
  [['VUDO_ENABLE_IPAY'], {}, ['/activate-i-pay-voucher']],
  [['VUDO_ENABLE_TIZI'], { country: 'ME' }, ['TIZI_PAYIN']],
  [['VUDO_ENABLE_TIZI'], { country: 'me' }, []],
  [['VUDO_ENABLE_TIZI'], { country: null }, []],
  [['VUDO_ENABLE_TCASH'], { isVcash: true }, ['V_CASH']],
  [['VUDO_ENABLE_TCASH'], { isVcash: false }, ['T_CASH']],
])('with %s switched on and %o, offers %s', (on, more, routes) => {
  const offered = { isOn: (name: string) => on.includes(name), isVcash: false, country: 'RS', ...more };
  const methods = availableMethods(DEPOSIT_METHODS, { ...offered, tiziCountries: ['RS', 'ME'] });
  expect(methods.map((method) => method.route ?? method.address)).toEqual(routes);
});
