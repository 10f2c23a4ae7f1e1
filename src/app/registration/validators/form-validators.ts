import { type SchemaPath, validate } from '@angular/forms/signals';
import { type Observable, map } from 'rxjs';
import type { VudoResponse } from '../../core/session/vudo-response';
import type { FieldError } from '../../shared-ui/forms/field-control';
import type { RegistrationService } from '../signup/registration-service';
import { isAdult } from './age';
import { platformCheck } from './platform-check';

/** Validation rules for forms with the user's personal data. */
export const FormValidators = {
  affiliateAvailableValidator(affiliate: SchemaPath<string>, registration: RegistrationService): void {
    checkIfFilled(affiliate, 'notAvailable', (typed) => registration.checkIfAffiliateAvailable(typed));
  },

  emailAvailableValidator(email: SchemaPath<string>, registration: RegistrationService): void {
    checkIfFilled(email, 'notAvailable', (typed) => registration.checkIfEmailAvailable(typed));
  },

  nicknameAvailableValidator(nickname: SchemaPath<string>, registration: RegistrationService): void {
    checkIfFilled(nickname, 'notAvailable', (typed) => registration.checkIfNicknameAvailable(typed));
  },

  /** All usernames start with the prefix, which the user doesn't type. */
  usernameAvailableValidator(
    username: SchemaPath<string>,
    registration: RegistrationService,
    prefix = '',
  ): void {
    checkIfFilled(username, 'notAvailable', (typed) =>
      registration
        .checkIfUsernameAvailable(prefix + typed)
        .pipe(map((response) => ({ ...response, message: 'iuserserviceerror.user_already_exists' }))),
    );
  },

  passwordFormatValidator(password: SchemaPath<string>, registration: RegistrationService): void {
    checkIfFilled(password, 'notValid', (typed) => registration.checkPasswordFormat(typed));
  },

  phoneNumberFormatValidator(
    phoneNumber: SchemaPath<string>,
    registration: RegistrationService,
    isShorter = false,
  ): void {
    checkIfFilled(phoneNumber, 'notValid', (typed) => registration.checkPhoneNumberFormat(typed, isShorter));
  },

  /** `prefix` is the calling code, which is shown beside the field. */
  phoneNumberFormatValidatorWithTelehonePrefix(
    phoneNumber: SchemaPath<string>,
    registration: RegistrationService,
    prefix = '',
  ): void {
    checkIfFilled(phoneNumber, 'notValid', (typed) => registration.checkPhoneNumberFormat(prefix + typed));
  },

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

/** Lets the platform validate a field that isn't empty. */
function checkIfFilled(
  field: SchemaPath<string>,
  kind: 'notAvailable' | 'notValid',
  createRequest: (typed: string) => Observable<VudoResponse>,
): void {
  platformCheck(field, ({ value }) => (value() ? { [kind]: createRequest(value()) } : undefined));
}

/** Shows the error at the second field, where the user corrects it. While that is empty, there is no error. */
function validateMatch(first: SchemaPath<string>, repeated: SchemaPath<string>, error: FieldError): void {
  validate(repeated, ({ value, valueOf }) => (value() && value() !== valueOf(first) ? error : null));
}
