import { Service, inject } from '@angular/core';
import { AppSettings } from '../core/settings/app-settings';
import { ParameterUtils } from '../core/settings/parameter-utils';
import { routeSegments } from './route-segments';

/** Provides the URL segments of the current edition. */
@Service()
export class RouteTranslationTable {
  private readonly settings = inject(AppSettings);
  private readonly parameters = inject(ParameterUtils);

  /**
   * Returns the segments by key, in the order of the table. Unsupported languages get those of the default
   * language.
   */
  segmentsFor(language: string): ReadonlyMap<string, string> {
    const properties = this.settings.properties;
    const edition = properties?.routeTranslateInstanceCode || properties?.instanceCode || '';
    const fallback = this.parameters.getIcParameterValue('defaultLanguage') || 'en';
    return (
      routeSegments(language, edition) ?? routeSegments(fallback, edition) ?? routeSegments('en', edition)!
    );
  }
}
