import type { With } from '../outside-party';
import { PIXEL, addElement, withQuery } from '../page-elements';

/** Reports a finished registration to an ad network. */
export async function loadTrafficJunkyRegistrationFinish(around: With<'id' | 'host'>): Promise<void> {
  const user = await around.userInfo.getIUserInfo();
  if (!user) return;
  const account = around.parameters.getIcParameterValue('outsideTag.trafficJunky.account') ?? '';
  const query = { a: account, member_id: around.id, cb: Date.now(), cti: user.uuid };
  const src = withQuery(`${around.host}/tj_ads_pt`, query);
  addElement('body end', 'img', { ...PIXEL, id: `${account}_cpa_testing`, border: '0', src });
}
