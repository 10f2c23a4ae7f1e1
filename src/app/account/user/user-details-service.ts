import { Service, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { VudoApi } from '../../core/requests/vudo-api';

/** Names of the countries by country code, unsorted. */
export type CountryNames = Readonly<Record<string, string>>;

/** Location of the user according to their IP address. */
export interface GeoIpData {
  readonly countryCode?: string | null;
  readonly city?: string | null;
  readonly postalCode?: string | null;
}

/** Loads the data for forms with the user's details. */
@Service()
export class UserDetailsService {
  private readonly api = inject(VudoApi);

  getListOfCountries(): Observable<CountryNames> {
    return this.api.get('/getListOfCountries.json');
  }

  /** Countries from which users can register. */
  getListOfAllowedCountries(): Observable<object> {
    return this.api.get('/getListOfAllowedCountries.json');
  }

  /** Returns the cities of a country. The list is empty if users type the name of their city. */
  getListOfCitiesForContry(country: string): Observable<readonly { readonly city: string }[]> {
    return this.api.get('/getListOfCitiesForCountry.json', { country });
  }

  getGeoIPData(): Observable<GeoIpData> {
    return this.api.get('/getGeoIPData.json');
  }
}
