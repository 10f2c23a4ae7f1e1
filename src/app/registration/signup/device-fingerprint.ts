import { Service, inject } from '@angular/core';
import { defer } from 'rxjs';
import { responseOrNull } from '../../core/session/response-of';
import { pageGlobals } from '../../third-party/page-elements';
import type { DeviceScript } from '../../third-party/parties/seon';
import { ScriptLoaderService } from '../../third-party/script-loader-service';

/** Timeout in ms, as the form waits for the fingerprint. */
const FINGERPRINT_TIMEOUT = 3000;

/** Identifies the user's device with an external script, if the operator uses one. */
@Service()
export class DeviceFingerprint {
  private readonly scripts = inject(ScriptLoaderService);

  /** Loads the script early, as it needs some time before it can be used. */
  prepare(): void {
    void this.scripts.loadSeonScript();
  }

  /** Returns `null` if the fingerprint isn't available in time. The registration continues without it. */
  async read(): Promise<string | null> {
    const script = pageGlobals()['seon'] as DeviceScript | undefined;
    return script
      ? responseOrNull(
          defer(() => script.getBase64Session()),
          FINGERPRINT_TIMEOUT,
        )
      : null;
  }
}
