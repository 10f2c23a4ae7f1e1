import { DOCUMENT, Service, inject } from '@angular/core';
import { Meta, Title } from '@angular/platform-browser';
import { NavigationEnd, Router } from '@angular/router';
import { TranslateService } from '@ngx-translate/core';
import { BehaviorSubject, type Observable, filter } from 'rxjs';
import { ParameterUtils } from '../core/settings/parameter-utils';
import { TranslationsService } from '../core/texts/translations-service';
import { DEFAULT_PAGE, pageTexts, routeFromPathname } from './page-texts';

/** Updates the page title and the meta tags for search engines. */
@Service()
export class MetaService {
  private readonly document = inject(DOCUMENT);
  private readonly router = inject(Router);
  private readonly title = inject(Title);
  private readonly meta = inject(Meta);
  private readonly translate = inject(TranslateService);
  private readonly translations = inject(TranslationsService);
  private readonly domainSufix = inject(ParameterUtils).getIcParameterValue('domainSufix');
  private readonly h1 = new BehaviorSubject('');

  constructor() {
    this.translations.isSeoDataReady().subscribe(() => this.updateMetaForPageTranslated());
  }

  updateMetaForPageTranslated(): void {
    const texts = pageTexts(this.translations.seoTagMap, this.pageKey(), this.getRouteFromPathname());
    if (texts.title) this.title.setTitle(texts.title);
    if (texts.description) this.meta.updateTag({ name: 'description', content: texts.description });
    if (texts.keywords) this.meta.updateTag({ name: 'keywords', content: texts.keywords });
    if (texts.h1) this.publishH1TagChange(texts.h1);
    this.replaceCanonicalLink();
  }

  /** From now on also updates the tags after every navigation. */
  updateMetaTags(): void {
    this.router.events
      .pipe(filter((event) => event instanceof NavigationEnd))
      .subscribe(() => this.updateMetaForPageTranslated());
  }

  getH1TagChangeAsObservable(): Observable<string> {
    return this.h1.asObservable();
  }

  publishH1TagChange(text: string): void {
    this.h1.next(text);
  }

  getRouteFromPathname(): string {
    const language = this.translate.getCurrentLang() ?? '';
    return routeFromPathname(this.document.location.pathname, language, this.domainSufix);
  }

  /** The page's own route is on the second level, on phones and desktops alike. */
  private pageKey(): string | undefined {
    const page = this.router.routerState.snapshot.root.firstChild?.firstChild;
    return page ? (page.data['title'] as string | undefined) : DEFAULT_PAGE;
  }

  private replaceCanonicalLink(): void {
    this.document.querySelector('link[rel="canonical"]')?.remove();
    const link = this.document.createElement('link');
    link.rel = 'canonical';
    link.href = this.document.location.href.replace('/mob/', '/desk/');
    this.document.head.append(link);
  }
}
