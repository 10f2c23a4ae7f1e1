import { _ } from '@ngx-translate/core';
import type { IUserInfo } from '../../core/user/user-info';
import type { ReceiptSection } from './receipt/receipt';

export const customerSection = (user: IUserInfo | null): ReceiptSection => ({
  title: _('payment.customer_data'),
  rows: [
    { label: _('l_help.contact.name'), value: user?.firstname },
    { label: _('l_help.contact.lastname'), value: user?.lastname },
    { label: 'E-mail', value: user?.email },
  ],
});
