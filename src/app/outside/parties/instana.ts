import type { PartyClass } from '../outside-party';
import {
  addScript,
  command,
  defineCommandQueue,
  pageGlobals,
  removeNodeById,
  showData,
} from '../page-elements';

/** Monitors how the client runs for each user. */
export function Instana<Base extends PartyClass>(base: Base) {
  return class extends base {
    async loadInstanaScript(): Promise<void> {
      const needed = this.needed('instana');
      if (!needed) return;
      const [id, host, reportingUrl] = needed;
      const user = await this.userInfo.getIUserInfo();
      removeNodeById('instana_script');
      defineCommandQueue('ineum', 'q', 'callMethod', { v: 2, l: Date.now() });
      pageGlobals()['InstanaEumObject'] = 'ineum';
      const attributes = { id: 'instana_script_sec', crossorigin: 'anonymous' };
      const isNew = addScript(`${host}/eum.min.js`, { attributes });
      const setUp = [['reportingUrl', reportingUrl], ['key', id], ['trackSessions']];
      const calls = [
        ...(isNew ? setUp : []),
        ['user', user?.uuid ?? 'anonymous', user?.username ?? 'anonymous', null],
      ];
      showData('head end', 'instana_script', calls);
      calls.forEach((values) => command('ineum', ...values));
    }
  };
}
