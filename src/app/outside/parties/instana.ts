import type { With } from '../outside-party';
import {
  addScript,
  command,
  defineCommandQueue,
  pageGlobals,
  removeNodeById,
  showData,
} from '../page-elements';

/** Loads the client monitoring. Later calls only tell it who the user is. */
export async function loadInstanaScript(around: With<'id' | 'host' | 'reports'>): Promise<void> {
  const user = await around.userInfo.getIUserInfo();
  removeNodeById('instana_script');
  defineCommandQueue('ineum', 'q', 'callMethod', { v: 2, l: Date.now() });
  pageGlobals()['InstanaEumObject'] = 'ineum';
  const attributes = { id: 'instana_script_sec', crossorigin: 'anonymous' };
  const isNew = addScript(`${around.host}/eum.min.js`, { attributes });
  const setUp = [['reportingUrl', around.reports], ['key', around.id], ['trackSessions']];
  const calls = [
    ...(isNew ? setUp : []),
    ['user', user?.uuid ?? 'anonymous', user?.username ?? 'anonymous', null],
  ];
  showData('head end', 'instana_script', calls);
  calls.forEach((values) => command('ineum', ...values));
}
