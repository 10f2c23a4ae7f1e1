import { type SchemaPath, required, validate } from '@angular/forms/signals';
import { codeOf } from '../typed-code';

/** For the schema of a form: the number of the phone to which a wallet belongs. `fault` is said to what is none. */
export function phoneWallet(
  phoneNumber: SchemaPath<string>,
  fault: 'finish_registration.invalid_form' | 'mpayInvalidData',
): void {
  required(phoneNumber, { message: 'form.required' });
  validate(phoneNumber, ({ value }) =>
    /^[+]?[0-9]+$/.test(codeOf(value())) ? null : { kind: 'phone', message: fault },
  );
}
