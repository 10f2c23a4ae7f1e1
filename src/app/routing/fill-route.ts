import { slug } from '../core/pipes/slug';

/**
 * Replaces each `${…}` placeholder of a route once. The replacement is a function, because `replace` would
 * interpret a "$&" in the name of a team.
 */
export function fillRoute(template: string, values: Readonly<Record<string, string | number>>): string {
  let path = template;
  for (const [name, value] of Object.entries(values)) path = path.replace(`\${${name}}`, () => String(value));
  return path;
}

/**
 * Returns a name as a URL segment: "Super liga" becomes "super-liga". Returns "-" if no character is left,
 * because a segment can't be empty.
 */
export function toUrlSegment(name: string): string {
  return slug(name) || '-';
}
