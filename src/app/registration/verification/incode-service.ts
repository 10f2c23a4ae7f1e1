import { Service, inject } from '@angular/core';
import { ParameterUtils } from '../../core/settings/parameter-utils';

const FACE_LOGIN_SETTINGS = ['incode.scriptUrl', 'incode.apiKey', 'incode.apiUrl'];

/** The client's side of identity verification with an outside service, which the platform brokers. */
@Service()
export class IncodeService {
  private readonly parameters = inject(ParameterUtils);

  isIncodeEnabled(): boolean {
    return !!this.parameters.getParameterValue('VUDO_ENABLE_INCODE');
  }

  isIncodeLoginEnabled(): boolean {
    const isSwitchedOn = !!this.parameters.getParameterValue('VUDO_ENABLE_INCODE_FACE_LOGIN');
    return isSwitchedOn && FACE_LOGIN_SETTINGS.every((key) => !!this.parameters.getIcParameterValue(key));
  }
}
