import { FormField, FormRoot } from '@angular/forms/signals';
import { FieldControl } from './field-control';
import { FirstFault } from './first-fault';
import { TextField } from './text-field';

/** Imports for the template of every form. */
export const FORM_PARTS = [FieldControl, FirstFault, FormField, FormRoot, TextField] as const;
