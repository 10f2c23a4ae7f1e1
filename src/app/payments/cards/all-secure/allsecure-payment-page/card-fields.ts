import { take, timeout } from 'rxjs';
import { pageGlobals } from '../../../../outside/page-elements';
import type { AllSecureService } from '../all-secure-service';

/** One fault of a card, by the name of its field. */
export interface CardFault {
  readonly attribute: string;
}
export type CardFaults = readonly CardFault[] | null | undefined;

export interface CardData {
  readonly card_holder: string;
  readonly month: string;
  readonly year: string;
  readonly email: string;
}

/** The gateway's own script, as far as this page speaks to it: the number and the CVV are typed into its frames. */
export interface PaymentScript {
  init(key: string, numberId: string, cvvId: string, ready: (script: PaymentScript) => void): void;
  initCvvRefresh(key: string, card: string, cvvId: string, ready: (script: PaymentScript) => void): void;
  numberOn(event: 'input', handler: (state: { readonly validNumber: boolean }) => void): void;
  tokenize(card: CardData, succeed: (token: string) => void, fail: (faults: CardFaults) => void): void;
  refreshCvv(succeed: () => void, fail: (faults: CardFaults) => void): void;
  focusCvv(): void;
}

/** The frames are drawn a moment after the script calls them ready. */
const DRAWING = 500;
/** A gateway that takes longer does not come. */
const PATIENCE = 10_000;

const after = (time: number) => new Promise((resolve) => setTimeout(resolve, time));

/** A new script object with its fields drawn; fails when the gateway does not come. */
export async function drawFields(
  gateway: AllSecureService,
  draw: (script: PaymentScript, ready: (script: PaymentScript) => void) => void,
): Promise<PaymentScript> {
  await new Promise<unknown>((resolve, reject) => {
    gateway
      .isAllSecureScriptReady()
      .pipe(take(1), timeout(PATIENCE))
      .subscribe({ next: resolve, error: reject });
    gateway.loadAllSecureScript(() => reject(new Error('The script of the gateway did not load')));
  });
  const script = new (pageGlobals()['PaymentJs'] as new () => PaymentScript)();
  const ready = new Promise<PaymentScript>((resolve, reject) => {
    draw(script, resolve);
    setTimeout(reject, PATIENCE, new Error('The fields of the card did not come'));
  });
  const [drawn] = await Promise.all([ready, after(DRAWING)]);
  return drawn;
}

/** What the gateway says to what is typed into its fields: a token for a new card, or what is wrong. */
interface FieldsAnswer {
  readonly token?: string;
  readonly faults?: CardFaults;
}

export const tokenOf = (script: PaymentScript, card: CardData): Promise<FieldsAnswer> =>
  new Promise((resolve) =>
    script.tokenize(
      card,
      (token) => resolve({ token }),
      (faults) => resolve({ faults: faults ?? [] }),
    ),
  );

/** Hands the CVV of a saved card over to the gateway. */
export const handOverCvv = (script: PaymentScript): Promise<FieldsAnswer> =>
  new Promise((resolve) =>
    script.refreshCvv(
      () => resolve({}),
      (faults) => resolve({ faults: faults ?? [] }),
    ),
  );
