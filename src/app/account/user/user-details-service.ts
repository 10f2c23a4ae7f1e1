import { Service, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { VudoApi } from '../../core/requests/vudo-api';

/** The names of the countries by their codes, in no order. */
export type CountryNames = Readonly<Record<string, string>>;

/** Where the platform believes the caller to be. */
export interface GeoIpData {
  readonly countryCode?: string | null;
  readonly city?: string | null;
  readonly postalCode?: string | null;
}

/** What forms on the user's details are filled with. */
@Service()
export class UserDetailsService {
  private readonly api = inject(VudoApi);

  getListOfCountries(): Observable<CountryNames> {
    return this.api.get('/getListOfCountries.json');
  }

  /** From which the platform takes players. */
  getListOfAllowedCountries(): Observable<object> {
    return this.api.get('/getListOfAllowedCountries.json');
  }

  /** Of one country; none where everybody writes his own. */
  getListOfCitiesForContry(country: string): Observable<readonly { readonly city: string }[]> {
    return this.api.get('/getListOfCitiesForCountry.json', { country });
  }

  getGeoIPData(): Observable<GeoIpData> {
    return this.api.get('/getGeoIPData.json');
  }
}
