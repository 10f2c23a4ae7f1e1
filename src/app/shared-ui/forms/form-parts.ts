import { FormField, FormRoot } from '@angular/forms/signals';
import { FieldControl } from './field-control';
import { FirstFault } from './first-fault';
import { TextField } from './text-field';

/** What the template of every form imports. */
export const FORM_PARTS = [FieldControl, FirstFault, FormField, FormRoot, TextField] as const;
