import type { ContextWith } from '../party-context';
import { PIXEL, addElement, withQuery } from '../page-elements';

/** Reports a finished registration to an ad network. */
export async function loadTrafficJunkyRegistrationFinish(context: ContextWith<'id' | 'host'>): Promise<void> {
  const user = await context.userInfo.getIUserInfo();
  if (!user) return;
  const account = context.parameters.getIcParameterValue('thirdPartyTag.trafficJunky.account') ?? '';
  const query = { a: account, member_id: context.id, cb: Date.now(), cti: user.uuid };
  const src = withQuery(`${context.host}/tj_ads_pt`, query);
  addElement('body end', 'img', { ...PIXEL, id: `${account}_cpa_testing`, border: '0', src });
}
