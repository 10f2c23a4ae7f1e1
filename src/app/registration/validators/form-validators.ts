import { type SchemaPath, validate } from '@angular/forms/signals';
import { type Observable, map } from 'rxjs';
import type { VudoResponse } from '../../core/session/vudo-response';
import type { FieldError } from '../../shared-ui/forms/field-control';
import type { RegistrationService } from '../signup/registration-service';
import { isAdult } from './age';
import { platformCheck } from './platform-check';

/**
 * Returns a rule that lets the platform validate a field. Other values that the request needs are passed last.
 */
function createPlatformRule<More extends readonly unknown[]>(
  kind: 'notAvailable' | 'notValid',
  createRequest: (
    registration: RegistrationService,
    typed: string,
    ...more: More
  ) => Observable<VudoResponse>,
) {
  return (field: SchemaPath<string>, registration: RegistrationService, ...more: More): void =>
    platformCheck(field, ({ value }) =>
      value() ? { [kind]: createRequest(registration, value(), ...more) } : undefined,
    );
}

/** Validation rules for forms with the user's personal data. */
export const FormValidators = {
  affiliateAvailableValidator: createPlatformRule('notAvailable', (registration, affiliate) =>
    registration.checkIfAffiliateAvailable(affiliate),
  ),

  emailAvailableValidator: createPlatformRule('notAvailable', (registration, email) =>
    registration.checkIfEmailAvailable(email),
  ),

  nicknameAvailableValidator: createPlatformRule('notAvailable', (registration, nickname) =>
    registration.checkIfNicknameAvailable(nickname),
  ),

  /** All usernames start with the prefix, which the user doesn't type. */
  usernameAvailableValidator: createPlatformRule(
    'notAvailable',
    (registration, username, prefix: string = '') =>
      registration
        .checkIfUsernameAvailable(prefix + username)
        .pipe(map((answer) => ({ ...answer, message: 'iuserserviceerror.user_already_exists' }))),
  ),

  passwordFormatValidator: createPlatformRule('notValid', (registration, password) =>
    registration.checkPasswordFormat(password),
  ),

  phoneNumberFormatValidator: createPlatformRule(
    'notValid',
    (registration, phoneNumber, isShorter: boolean = false) =>
      registration.checkPhoneNumberFormat(phoneNumber, isShorter),
  ),

  /** `prefix` is the calling code, which is shown beside the field. */
  phoneNumberFormatValidatorWithTelehonePrefix: createPlatformRule(
    'notValid',
    (registration, phoneNumber, prefix: string = '') =>
      registration.checkPhoneNumberFormat(prefix + phoneNumber),
  ),

  /**
   * Validates again when the country changes, as a number that is valid in one country may be invalid in
   * another.
   */
  personalNumberFormatValidator(
    personalNumber: SchemaPath<string>,
    registration: RegistrationService,
    country: SchemaPath<string>,
    blinkingCustomerId?: string,
  ): void {
    platformCheck(personalNumber, ({ value, valueOf }) => {
      const [number, code] = [value(), valueOf(country)];
      return {
        notValid: registration.checkPersonalNumberFormat(number, code),
        notAvailable: registration.checkIfPersonalNumberAvailable(number, code, blinkingCustomerId),
      };
    });
  },

  /** Expects the date as "1995-04-23". */
  dateOfBirthValidator(dateOfBirth: SchemaPath<string>): void {
    validate(dateOfBirth, ({ value }) =>
      isAdult(value(), Date.now())
        ? null
        : { kind: 'noDateOfBirthMatch', message: 'form.adults_only', atOnce: !!value() },
    );
  },

  noWhitespaceValidator(text: SchemaPath<string>): void {
    validate(text, ({ value }) =>
      value().trim() ? null : { kind: 'hasWhitespace', message: 'form.required' },
    );
  },

  emailMatchValidator(email: SchemaPath<string>, repeatedEmail: SchemaPath<string>): void {
    validateMatch(email, repeatedEmail, { kind: 'noEmailMatch', message: 'user.msg_re_email_error' });
  },

  passwordMatchValidator(password: SchemaPath<string>, repeatedPassword: SchemaPath<string>): void {
    validateMatch(password, repeatedPassword, {
      kind: 'noPasswordMatch',
      message: 'user.msg_re_password_error',
      atOnce: true,
    });
  },
};

/** Shows the error at the second field, where the user corrects it. While that is empty, there is no error. */
function validateMatch(first: SchemaPath<string>, repeated: SchemaPath<string>, fault: FieldError): void {
  validate(repeated, ({ value, valueOf }) => (value() && value() !== valueOf(first) ? fault : null));
}
