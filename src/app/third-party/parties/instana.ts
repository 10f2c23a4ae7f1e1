import type { ContextWith } from '../party-context';
import {
  addScript,
  command,
  defineCommandQueue,
  pageGlobals,
  removeNodeById,
  addDataElement,
} from '../page-elements';

/** Loads the client monitoring. Later calls only tell it who the user is. */
export async function loadInstanaScript(context: ContextWith<'id' | 'host' | 'reports'>): Promise<void> {
  const user = await context.userInfo.getIUserInfo();
  removeNodeById('instana_script');
  defineCommandQueue('ineum', { queueKey: 'q', properties: { v: 2, l: Date.now() } });
  pageGlobals()['InstanaEumObject'] = 'ineum';
  const attributes = { id: 'instana_script_sec', crossorigin: 'anonymous' };
  const isNew = addScript(`${context.host}/eum.min.js`, { attributes });
  const setUp = [['reportingUrl', context.reports], ['key', context.id], ['trackSessions']];
  const calls = [
    ...(isNew ? setUp : []),
    ['user', user?.uuid ?? 'anonymous', user?.username ?? 'anonymous', null],
  ];
  addDataElement('head end', 'instana_script', calls);
  calls.forEach((values) => command('ineum', ...values));
}
