import { Location } from '@angular/common';
import { Service, inject } from '@angular/core';
import { Router, type Routes } from '@angular/router';
import { type Observable, Subject } from 'rxjs';
import { AppSettings } from '../core/settings/app-settings';
import { ParameterUtils } from '../core/settings/parameter-utils';
import { StoredLanguage } from '../core/texts/stored-language';
import type { NavigationRouteName } from './named-routes';
import { RouteTranslationTable } from './route-translation-table';
import { pagePaths, convertAddress, translatePath, translateRoutes } from './translate-path';

type NamedRoutes = Record<NavigationRouteName, string>;

/** Translates the route table and the named routes into a language, and installs the table in the router. */
@Service()
export class RouterService {
  private readonly router = inject(Router);
  private readonly location = inject(Location);
  private readonly settings = inject(AppSettings);
  private readonly parameters = inject(ParameterUtils);
  private readonly table = inject(RouteTranslationTable);
  private readonly storedLanguage = inject(StoredLanguage);
  private readonly setupFinished = new Subject<void>();
  /** Untranslated paths of all pages, in the order in which the router matches them. */
  private pages: readonly string[] = [];
  /** Language of the current route table. */
  private language = '';

  /** Changes the entries of `routes` in place, so they must be built anew for each call. */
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

  /** Emits at the end of every setup. Late subscribers don't get earlier events. */
  getRouterSetupFinishedObservable(): Observable<void> {
    return this.setupFinished.asObservable();
  }

  /**
   * Translates the URL of a page into the current language, or returns `null` if no page matches. Banners, push
   * messages and the browser's history contain URLs in any language, and games contain the untranslated URL of
   * the deposit page.
   */
  translateAddress(address: string): string | null {
    const toCurrentLanguage = this.translator(this.language);
    const languages = (this.settings.languages ?? []).map((language) => this.translator(language));
    for (const toOtherLanguage of [...languages, untranslatedPath]) {
      for (const page of this.pages) {
        const translated = convertAddress(address, toOtherLanguage(page), toCurrentLanguage(page));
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

  /**
   * Returns the language in the URL, or else that of the last visit, or else the edition's default. Stores it
   * for the next visit.
   */
  getLanguage(): string {
    const language =
      this.location
        .path()
        .split('/')
        .findLast((segment) => this.isKnownLanguage(segment)) ?? this.storedLanguage.valueOrDefault();
    this.storedLanguage.store(language);
    return language;
  }

  private isKnownLanguage(language: string): boolean {
    return !!this.settings.languages?.includes(language);
  }

  private translator(language: string): (path: string) => string {
    const segments = this.table.segmentsFor(language);
    const isHidden = this.parameters.getIcParameterValue('showLanguageInURL') === 'false';
    return (path) => translatePath(path, segments, isHidden ? '' : language);
  }
}

/** Builds the untranslated URL of a page, without a language. */
const untranslatedPath = (path: string) => translatePath(path, new Map(), '');
