import { Location } from '@angular/common';
import { Service, inject } from '@angular/core';
import { Router, type Routes } from '@angular/router';
import { type Observable, Subject } from 'rxjs';
import { AppSettings } from '../core/settings/app-settings';
import { ParameterUtils } from '../core/settings/parameter-utils';
import { StoredLanguage } from '../core/texts/stored-language';
import type { NavigationRouteName } from './named-routes';
import { RouteTranslationTable } from './route-translation-table';
import { pagePaths, reworded, translatePath, translateRoutes } from './translate-path';

type NamedRoutes = Record<NavigationRouteName, string>;

/** Puts the route table and the named routes into the words of a language, and the table into the router. */
@Service()
export class RouterService {
  private readonly router = inject(Router);
  private readonly location = inject(Location);
  private readonly settings = inject(AppSettings);
  private readonly parameters = inject(ParameterUtils);
  private readonly table = inject(RouteTranslationTable);
  private readonly storedLanguage = inject(StoredLanguage);
  private readonly setupFinished = new Subject<void>();
  /** The neutral paths of the pages, in the order in which the router tries them. */
  private pages: readonly string[] = [];
  /** In whose words the table stands. */
  private language = '';

  /** The entries are changed in place, so they must have been built for this setup alone. */
  setupRouter(
    routes: Routes,
    navRoutes: NamedRoutes,
    templates: Readonly<NamedRoutes>,
    language?: string | null,
  ): void {
    const known = language && this.isKnownLanguage(language) ? language : this.getLanguage();
    this.pages = pagePaths(routes);
    this.language = known;
    this.translateRoutes(routes, known);
    this.translateNavigationRoutes(templates, navRoutes, known);
    this.router.resetConfig(routes);
    this.setupFinished.next();
  }

  /** One signal at the end of every setup; not replayed. */
  getRouterSetupFinishedObservable(): Observable<void> {
    return this.setupFinished.asObservable();
  }

  /**
   * The address of the same page in the words of the table: banners, push messages and the browser's history
   * hold addresses of any language, and games the neutral one of the page that money is paid in on. Null when no
   * page has it.
   */
  translateAddress(address: string): string | null {
    const toOwn = this.translator(this.language);
    const languages = (this.settings.languages ?? []).map((language) => this.translator(language));
    for (const toTheirs of [...languages, neutral]) {
      for (const page of this.pages) {
        const translated = reworded(address, toTheirs(page), toOwn(page));
        if (translated) return translated;
      }
    }
    return null;
  }

  translatePath(path: string, language: string): string {
    return this.translator(language)(path);
  }

  translateRoutes(routes: Routes, language: string): void {
    translateRoutes(routes, this.translator(language));
  }

  translateNavigationRoutes(
    templates: Readonly<NamedRoutes>,
    navRoutes: NamedRoutes,
    language: string,
  ): void {
    const translate = this.translator(language);
    for (const name of Object.keys(templates) as NavigationRouteName[]) {
      navRoutes[name] = translate(templates[name]);
    }
  }

  /** The language of the address, else the one of the last visit, else the edition's; kept for the next visit. */
  getLanguage(): string {
    const language =
      this.location
        .path()
        .split('/')
        .findLast((segment) => this.isKnownLanguage(segment)) ?? this.storedLanguage.known();
    this.storedLanguage.keep(language);
    return language;
  }

  private isKnownLanguage(language: string): boolean {
    return !!this.settings.languages?.includes(language);
  }

  private translator(language: string): (path: string) => string {
    const segments = this.table.of(language);
    const isHidden = this.parameters.getIcParameterValue('showLanguageInURL') === 'false';
    return (path) => translatePath(path, segments, isHidden ? '' : language);
  }
}

/** The address of a page without a language. */
const neutral = (path: string) => translatePath(path, new Map(), '');
