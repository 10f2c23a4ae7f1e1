import { slug } from '../core/pipes/slug';

/**
 * Puts the values into a route's ${…} places, each once. Values come from names typed elsewhere, so they
 * are put in as they are: "$&" in a team's name means nothing here.
 */
export function fillRoute(template: string, values: Readonly<Record<string, string | number>>): string {
  return Object.entries(values).reduce(
    (path, [name, value]) => path.replace(`\${${name}}`, () => String(value)),
    template,
  );
}

/** A name as a part of an address; without a single letter that one can hold it still needs a part of its own. */
export function readablePart(name: string): string {
  return slug(name) || '-';
}
