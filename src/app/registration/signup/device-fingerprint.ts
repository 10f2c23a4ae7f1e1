import { Service, inject } from '@angular/core';
import { defer } from 'rxjs';
import { answerOrNull } from '../../core/session/answer-of';
import { pageGlobals } from '../../outside/page-elements';
import type { DeviceScript } from '../../outside/parties/seon';
import { ScriptLoaderService } from '../../outside/script-loader-service';

/** For how long a form waits for it. */
const PATIENCE = 3000;

/** By what an outside script knows the user's device again, where the operator has one. */
@Service()
export class DeviceFingerprint {
  private readonly scripts = inject(ScriptLoaderService);

  /** The script needs some time before it is asked. */
  prepare(): void {
    void this.scripts.loadSeonScript();
  }

  /** Null when it does not come in time: nobody is kept out for that. */
  async read(): Promise<string | null> {
    const script = pageGlobals()['seon'] as DeviceScript | undefined;
    return script
      ? answerOrNull(
          defer(() => script.getBase64Session()),
          PATIENCE,
        )
      : null;
  }
}
