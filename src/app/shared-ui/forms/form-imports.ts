import { FormField, FormRoot } from '@angular/forms/signals';
import { FieldControl } from './field-control';
import { FocusFirstError } from './focus-first-error';
import { TextField } from './text-field';

/** Imports for the template of every form. */
export const FORM_IMPORTS = [FieldControl, FocusFirstError, FormField, FormRoot, TextField] as const;
