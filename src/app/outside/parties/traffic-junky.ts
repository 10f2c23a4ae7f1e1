import type { PartyClass } from '../outside-party';
import { PIXEL, addElement, withQuery } from '../page-elements';

/** An ad network that pays for finished registrations. */
export function TrafficJunky<Base extends PartyClass>(base: Base) {
  return class extends base {
    async loadTrafficJunkyRegistrationFinish(): Promise<void> {
      const needed = this.needed('trafficJunky');
      const user = needed && (await this.userInfo.getIUserInfo());
      if (!user) return;
      const [id, host] = needed;
      const account = this.vendorSetting('trafficJunky.account');
      const query = { a: account, member_id: id, cb: Date.now(), cti: user.uuid };
      const src = withQuery(`${host}/tj_ads_pt`, query);
      addElement('body end', 'img', { ...PIXEL, id: `${account}_cpa_testing`, border: '0', src });
    }
  };
}
