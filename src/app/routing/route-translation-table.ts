import { Service, inject } from '@angular/core';
import { AppSettings } from '../core/settings/app-settings';
import { ParameterUtils } from '../core/settings/parameter-utils';
import { routeSegments } from './route-segments';

/** The words of the addresses in this edition. */
@Service()
export class RouteTranslationTable {
  private readonly settings = inject(AppSettings);
  private readonly parameters = inject(ParameterUtils);

  /** Segment by key, in table order; a language without words of its own takes those of the default one. */
  of(language: string): ReadonlyMap<string, string> {
    const properties = this.settings.properties;
    const edition = properties?.routeTranslateInstanceCode || properties?.instanceCode || '';
    const fallback = this.parameters.getIcParameterValue('defaultLanguage') || 'en';
    return (
      routeSegments(language, edition) ?? routeSegments(fallback, edition) ?? routeSegments('en', edition)!
    );
  }
}
