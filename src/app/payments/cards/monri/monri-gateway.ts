import { pageGlobals } from '../../../third-party/page-elements';
import type { PaymentResult } from './monri-payment-service';

type Listener = (event?: { readonly valid?: boolean; readonly error?: { readonly message: string } }) => void;

/** The gateway's own fields for a card. This page has no access to their content. */
export interface CardElement {
  mount(id: string): void;
  onChange(listener: Listener): void;
  addChangeListener(field: 'card_number' | 'cvv' | 'expiry_date', listener: Listener): void;
}

export interface PaymentResponse {
  readonly error?: { readonly message: string };
  readonly result?: PaymentResult;
}

export interface MonriGateway {
  components(options: { readonly clientSecret: string }): {
    create(kind: 'card', look: object): CardElement;
  };
  confirmPayment(card: CardElement, parameters: object): Promise<PaymentResponse | undefined>;
}

export type MonriConstructor = new (
  token: string,
  options: {
    readonly locale: string;
    readonly fonts: readonly { readonly family: string; readonly src: string }[];
  },
) => MonriGateway;

/** `undefined` until the gateway's script is loaded. */
export const monriConstructor = () => pageGlobals()['Monri'] as MonriConstructor | undefined;

/** Style of the gateway's fields, the same in every theme. */
export const CARD_STYLE = {
  html: { backgroundColor: '#ffffff' },
  base: {
    fontSize: '12px',
    color: '#101314',
    textTransform: 'initial',
    backgroundColor: '#ffffff',
    fontFamily: 'Roboto-Narrow-Regular',
  },
  selectPaymentMethod: {
    base: {
      color: 'black',
      padding: '8px',
      borderRadius: '3px',
      textAlign: 'center',
      margin: '0px 0 20px 0',
      lineHeight: '22px',
      fontSize: '14px',
      width: 'unset',
    },
  },
  input: {
    base: {
      border: '1px solid #1013141f',
      height: '35px',
      backgroundColor: 'transparent',
      color: '#101314',
      fontFamily: 'Roboto-Narrow-Regular',
      fontSize: '12px',
    },
    empty: { color: '#101314' },
    invalid: { color: '#F44336', border: '1px solid #F44336' },
  },
} as const;
