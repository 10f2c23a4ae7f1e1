import { Service, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { VudoApi } from '../../core/requests/vudo-api';
import type { VudoResponse } from '../../core/session/vudo-response';

/** Answers an offer that the platform made for a running ticket. */
@Service()
export class PrepayoutService {
  private readonly api = inject(VudoApi);

  acceptPrepayment(uuid: string): Observable<VudoResponse> {
    return this.api.postForm('/ticket/acceptPrepayment.json', { uuid }, { form: 'standard' });
  }

  rejectPrepayment(uuid: string): Observable<VudoResponse> {
    return this.api.postForm('/ticket/rejectPrepayment.json', { uuid }, { form: 'standard' });
  }
}
