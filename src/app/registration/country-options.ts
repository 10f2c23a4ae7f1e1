import type { CountryNames, GeoIpData } from '../account/user/user-details-service';

export interface CountryOption {
  readonly code: string;
  readonly name: string;
}

/**
 * All countries by name, and before them once more those that most users come from. `topCountries` lists
 * their codes, separated by "#".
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

/** Where somebody is at home who has not said it: where he is now, or where most users are. */
export function likelyCountry(place: GeoIpData | null, topCountries: string | null): string | null {
  return place?.countryCode || topCountries?.split('#')[0] || null;
}
