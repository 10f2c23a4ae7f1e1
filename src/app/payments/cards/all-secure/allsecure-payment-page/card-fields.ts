import { take, timeout } from 'rxjs';
import { pageGlobals } from '../../../../third-party/page-elements';
import type { AllSecureService } from '../all-secure-service';

/** An error in the card data, with the name of its field. */
export interface CardError {
  readonly attribute: string;
}
export type CardErrors = readonly CardError[] | null | undefined;

export interface CardData {
  readonly card_holder: string;
  readonly month: string;
  readonly year: string;
  readonly email: string;
}

/**
 * The part of the gateway's script that this page uses. The card number and the CVV are entered into its
 * iframes.
 */
export interface PaymentScript {
  init(key: string, numberId: string, cvvId: string, ready: (script: PaymentScript) => void): void;
  initCvvRefresh(key: string, card: string, cvvId: string, ready: (script: PaymentScript) => void): void;
  numberOn(event: 'input', handler: (state: { readonly validNumber: boolean }) => void): void;
  tokenize(card: CardData, succeed: (token: string) => void, fail: (errors: CardErrors) => void): void;
  refreshCvv(succeed: () => void, fail: (errors: CardErrors) => void): void;
  focusCvv(): void;
}

/** The iframes are drawn shortly after the script reports that they are ready, in ms. */
const DRAWING_DELAY = 500;
/** Timeout for the gateway in ms. */
const GATEWAY_TIMEOUT = 10_000;

const wait = (time: number) => new Promise((resolve) => setTimeout(resolve, time));

/** Returns a new instance of the gateway's script with its fields drawn. Rejects if the gateway fails to load. */
export async function drawFields(
  gateway: AllSecureService,
  draw: (script: PaymentScript, ready: (script: PaymentScript) => void) => void,
): Promise<PaymentScript> {
  await new Promise<unknown>((resolve, reject) => {
    gateway
      .isAllSecureScriptReady()
      .pipe(take(1), timeout(GATEWAY_TIMEOUT))
      .subscribe({ next: resolve, error: reject });
    gateway.loadAllSecureScript(() => reject(new Error('The script of the gateway did not load')));
  });
  const script = new (pageGlobals()['PaymentJs'] as new () => PaymentScript)();
  const ready = new Promise<PaymentScript>((resolve, reject) => {
    draw(script, resolve);
    setTimeout(reject, GATEWAY_TIMEOUT, new Error('The card fields did not load'));
  });
  const [drawn] = await Promise.all([ready, wait(DRAWING_DELAY)]);
  return drawn;
}

/** The gateway's response to the data in its fields: a token for a new card, or the errors. */
export interface FieldsResult {
  readonly token?: string;
  readonly errors?: CardErrors;
}

export const tokenizeCard = (script: PaymentScript, card: CardData): Promise<FieldsResult> =>
  new Promise((resolve) =>
    script.tokenize(
      card,
      (token) => resolve({ token }),
      (errors) => resolve({ errors: errors ?? [] }),
    ),
  );

/** Sends the CVV of a saved card to the gateway. */
export const sendCvv = (script: PaymentScript): Promise<FieldsResult> =>
  new Promise((resolve) =>
    script.refreshCvv(
      () => resolve({}),
      (errors) => resolve({ errors: errors ?? [] }),
    ),
  );
