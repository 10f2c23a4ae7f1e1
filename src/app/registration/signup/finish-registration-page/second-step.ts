import { type SchemaPathTree, disabled, pattern, required, validate } from '@angular/forms/signals';
import { dayOf } from '../../../core/texts/day-of';
import type { Gender, IUserForm } from '../../../core/user/user-form';
import { FormValidators } from '../../validators/form-validators';
import { isPhoneNumber } from '../../validators/phone-number';
import { hasInvalidDate } from '../personal-number';

/** The input of the second step. */
export interface SecondStep {
  /** The country code. */
  readonly country: string;
  readonly personalNumber: string;
  /** As in "1995-04-23". */
  readonly dateOfBirth: string;
  readonly gender: Gender | '';
  readonly city: string;
  readonly zip: string;
  readonly street: string;
  readonly streetNumber: string;
  readonly idNumber: string;
  readonly phoneNumber: string;
  /** `true` if the user is not a politician, as that is what the checkbox confirms. */
  readonly politician: boolean;
  readonly secretQuestion: string;
  readonly questionAnswer: string;
  readonly password: string;
}

export const EMPTY_FORM: SecondStep = {
  country: '',
  personalNumber: '',
  dateOfBirth: '',
  gender: '',
  city: '',
  zip: '',
  street: '',
  streetNumber: '',
  idNumber: '',
  phoneNumber: '',
  politician: true,
  secretQuestion: '',
  questionAnswer: '',
  password: '',
};

const PROVIDED = [
  'country',
  'personalNumber',
  'phoneNumber',
  'streetNumber',
  'street',
  'city',
  'zip',
  'idNumber',
] as const;

/** Fields that only some editions have. */
export interface ShownFields {
  /** The personal number and the number of the identity card. */
  readonly idNumbers: boolean;
  readonly politician: boolean;
  readonly secretQuestion: boolean;
}

interface SecondStepOptions {
  readonly shownFields: ShownFields;
  /** The start of every phone number. */
  readonly countryPhoneCode: string;
  /** Text of the error for a wrong phone number. It describes the format. */
  readonly phoneFormat: string;
  /** Whether people from that country have a personal number of 13 digits that starts with their birthday. */
  readonly isJMBG: (country: string) => boolean;
  /** Whether an identity check has provided the value. The user can't change it then, and it counts as valid. */
  readonly isProvided: (field: keyof SecondStep) => boolean;
}

export function secondStepRules(path: SchemaPathTree<SecondStep>, options: SecondStepOptions): void {
  const requiredFields = ['country', 'dateOfBirth', 'gender', 'password'] as const;
  requiredFields.forEach((name) => required(path[name], { message: 'form.required' }));
  const textFields = ['city', 'zip', 'street', 'streetNumber', 'phoneNumber'] as const;
  textFields.forEach((name) => FormValidators.noWhitespaceValidator(path[name]));
  FormValidators.dateOfBirthValidator(path.dateOfBirth);
  pattern(path.zip, /^\d+$/, { message: 'form.digits' });
  pattern(path.streetNumber, /^[a-z\d ]+$/i, { message: 'form.letters_and_digits' });
  validate(path.phoneNumber, ({ value }) =>
    isPhoneNumber(value(), options.countryPhoneCode) ? null : { kind: 'phone', message: options.phoneFormat },
  );
  for (const name of [...PROVIDED, 'dateOfBirth'] as const) {
    disabled(path[name], () => options.isProvided(name));
  }
  if (options.shownFields.idNumbers) {
    FormValidators.noWhitespaceValidator(path.idNumber);
    pattern(path.idNumber, /^[a-z\d]+$/i, { message: 'form.letters_and_digits' });
    validate(path.personalNumber, ({ value, valueOf }) =>
      personalNumberError(value(), options.isJMBG(valueOf(path.country))),
    );
  }
  if (options.shownFields.secretQuestion) {
    required(path.secretQuestion, { message: 'user.choose_secret_question' });
    required(path.questionAnswer, { message: 'user.choose_secret_answer' });
  }
}

/** The day and month at the start of a national number are checked while the user types. */
function personalNumberError(personalNumber: string, isNational: boolean) {
  if (!personalNumber) return { kind: 'required', message: 'form.required' };
  if (!isNational) {
    return /^[a-z\d]+$/i.test(personalNumber)
      ? null
      : { kind: 'pattern', message: 'form.letters_and_digits' };
  }
  if (hasInvalidDate(personalNumber)) {
    const message = 'iuserserviceerror.invalid_personal_number_control_number';
    return { kind: 'incorrect', message, atOnce: true };
  }
  return /^\d{13}$/.test(personalNumber) ? null : { kind: 'pattern', message: 'form.thirteen_digits' };
}

/** Returns the values that an identity check has provided. */
export function providedBy(record: IUserForm): Partial<SecondStep> {
  const fields = PROVIDED.filter((name) => record[name]).map((name) => [name, record[name]]);
  const { birthYear, birthMonth, birthDay } = record;
  const hasBirthday = birthYear && birthMonth && birthDay;
  return {
    ...Object.fromEntries(fields),
    ...(hasBirthday && { dateOfBirth: dayOf(new Date(birthYear, birthMonth - 1, birthDay).getTime()) }),
  };
}

/** Returns the record with the user's input. Fields that the form didn't show keep the platform's values. */
export function toUserForm(record: IUserForm, typed: SecondStep, shownFields: ShownFields): IUserForm {
  const [birthYear, birthMonth, birthDay] = typed.dateOfBirth.split('-').map(Number);
  const { country, city, zip, street, streetNumber, phoneNumber, password } = typed;
  return {
    ...record,
    ...{ birthYear, birthMonth, birthDay, country, city, zip, street, streetNumber, phoneNumber, password },
    gender: typed.gender || undefined,
    politician: shownFields.politician ? !typed.politician : null,
    ...(shownFields.idNumbers && { personalNumber: typed.personalNumber, idNumber: typed.idNumber }),
    ...(shownFields.secretQuestion && {
      secretQuestion: typed.secretQuestion,
      secretAnswer: typed.questionAnswer,
    }),
  };
}
