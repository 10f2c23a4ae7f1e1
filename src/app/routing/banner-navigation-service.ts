import { Service, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslateService } from '@ngx-translate/core';
import { RouteTranslationTable } from './route-translation-table';

/** Opens the internal link of a banner, written in the words of any language, in the user's own. */
@Service()
export class BannerNavigationService {
  private readonly nav = inject(NavController);
  private readonly translate = inject(TranslateService);
  private readonly segments = inject(RouteTranslationTable);

  processPageNavigation(link: string): Promise<boolean> {
    return this.nav.navigateForward(this.translateLink(link));
  }

  private translateLink(link: string): string {
    const language = this.translate.getCurrentLang() ?? '';
    const parts = link.split('/');
    const [linkLanguage = ''] = parts;
    if (linkLanguage === language) return link;
    const from = [...this.segments.of(linkLanguage)];
    const to = this.segments.of(language);
    const translated = parts.map((part) => {
      const key = from.find(([, segment]) => segment === part)?.[0] ?? part;
      return to.get(key) ?? key;
    });
    return [language, ...translated.slice(1)].join('/');
  }
}
