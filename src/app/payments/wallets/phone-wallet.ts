import { type SchemaPath, required, validate } from '@angular/forms/signals';
import { normalizeCode } from '../typed-code';

/**
 * Adds the rules for a wallet's phone number to the schema of a form. `message` is shown for an invalid
 * number.
 */
export function validateWalletPhone(
  phoneNumber: SchemaPath<string>,
  message: 'finish_registration.invalid_form' | 'mpayInvalidData',
): void {
  required(phoneNumber, { message: 'form.required' });
  validate(phoneNumber, ({ value }) =>
    /^[+]?[0-9]+$/.test(normalizeCode(value())) ? null : { kind: 'phone', message },
  );
}
