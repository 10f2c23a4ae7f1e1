/**
 * Adds the user's language to a link to one of the operator's own sites: in place of "$lang$" if the link
 * contains it, else as a query parameter.
 */
export function addressInLanguage(
  link: string,
  language: string,
  parameter: 'lang' | 'locale' = 'lang',
): string {
  if (link.includes('$lang$')) return link.replace('$lang$', () => language);
  return `${link}${link.includes('?') ? '&' : '?'}${parameter}=${language}`;
}
