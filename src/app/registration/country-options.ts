import type { CountryNames, GeoIpData } from '../account/user/user-details-service';

export interface CountryOption {
  readonly code: string;
  readonly name: string;
}

/**
 * Returns all countries sorted by name. The ones that most users come from are also listed at the top:
 * `topCountries` contains their codes, separated by "#".
 */
export function countryOptions(names: CountryNames, topCountries: string | null): readonly CountryOption[] {
  const sorted = Object.entries(names)
    .map(([code, name]) => ({ code, name }))
    .sort((a, b) => a.name.localeCompare(b.name));
  const top = (topCountries?.split('#') ?? [])
    .filter((code) => names[code])
    .map((code) => ({ code, name: names[code]! }));
  return [...top, ...sorted];
}

/** Returns the country to preselect: that of the user's location or, if it is unknown, the first top country. */
export function likelyCountry(place: GeoIpData | null, topCountries: string | null): string | null {
  return place?.countryCode || topCountries?.split('#')[0] || null;
}
