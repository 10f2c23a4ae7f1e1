import type { SchemaPath } from '@angular/forms/signals';
import type { RegistrationService } from '../signup/registration-service';
import { platformCheck } from './platform-check';

/** Rules for the schemas of forms in which a user says who he is. */
export const FormValidators = {
  emailAvailableValidator(email: SchemaPath<string>, registration: RegistrationService): void {
    platformCheck(email, ({ value }) => ({
      notAvailable: registration.checkIfEmailAvailable(value()),
    }));
  },

  passwordFormatValidator(password: SchemaPath<string>, registration: RegistrationService): void {
    platformCheck(password, ({ value }) => ({
      notValid: registration.checkPasswordFormat(value()),
    }));
  },
};
