import type { PartyClass } from '../outside-party';
import { addScript, command, defineCommandQueue } from '../page-elements';

const CLICK_DIMENSION_TAGS = ['cdt_script_reg_start', 'cdt_script_reg_finish'];

/** Follows campaigns up to the registration. */
export function ClickDimension<Base extends PartyClass>(base: Base) {
  return class extends base {
    loadClickDimension(): void {
      const needed = this.needed('clickDimension');
      if (!needed) return;
      const [id, host] = needed;
      defineCommandQueue('_oktrk', 'q');
      addScript(`${host}/oktrk.js`, { place: 'head start' });
      command('_oktrk', 'create', id);
    }

    loadClickDimensionRegistrationStart(): void {
      if (!this.property('clickDimensionTagsId')) return;
      this.event('cdt_script_reg_start', '_oktrk', 'send', { tag: 'Registration', value: 'start' });
    }

    async loadClickDimensionRegistrationFinish(): Promise<void> {
      const user = this.property('clickDimensionTagsId') && (await this.userInfo.getIUserInfo());
      if (!user) return;
      const data = { tag: 'Registration', value: 'finish', email: user.uuid };
      this.event('cdt_script_reg_finish', '_oktrk', 'send', data);
    }

    removeClickDimensionTags(): void {
      this.removeWhen('clickDimensionTagsId', CLICK_DIMENSION_TAGS);
    }

    updateClickDimensionForUrl(): void {
      this.atEveryNavigation(() => this.removeClickDimensionTags());
    }
  };
}
