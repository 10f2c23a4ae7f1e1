import { Service, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { nullIfNoContent } from '../../core/requests/response-operators';
import { VudoApi } from '../../core/requests/vudo-api';

export interface TanRecord {
  readonly string: string;
}

/** The code with which the user identifies themselves for a withdrawal. */
@Service()
export class GenerateTanService {
  private readonly api = inject(VudoApi);

  /** Emits `null` if no code has been generated yet. */
  getTan(): Observable<TanRecord | null> {
    return this.api.get<TanRecord>('/profile/getTan.json').pipe(nullIfNoContent);
  }

  generateTan(): Observable<TanRecord> {
    return this.api.get('/profile/generateTan.json');
  }
}
