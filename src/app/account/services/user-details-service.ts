import { HttpClient } from '@angular/common/http';
import { Service, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { DomainService } from '../../core/settings/domain-service';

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
  private readonly http = inject(HttpClient);
  private readonly domain = inject(DomainService);

  getListOfCountries(): Observable<CountryNames> {
    return this.http.get<CountryNames>(`${this.domain.getAddress()}/getListOfCountries.json`);
  }

  getGeoIPData(): Observable<GeoIpData | null> {
    return this.http.get<GeoIpData | null>(`${this.domain.getAddress()}/getGeoIPData.json`);
  }
}
