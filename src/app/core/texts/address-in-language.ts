/**
 * Pages of the operator's own sites speak the user's language: its code stands where the link holds
 * "$lang$", and in the query of every other link.
 */
export function addressInLanguage(
  link: string,
  language: string,
  parameter: 'lang' | 'locale' = 'lang',
): string {
  if (link.includes('$lang$')) return link.replace('$lang$', () => language);
  return `${link}${link.includes('?') ? '&' : '?'}${parameter}=${language}`;
}
