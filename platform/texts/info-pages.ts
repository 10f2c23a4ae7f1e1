import { type Router, reply } from '../http/router.ts';
import type { Platform } from '../platform.ts';
import { type Names, nameIn } from './names.ts';

interface InfoPage {
  readonly title: Names;
  readonly text: Names;
}

/** Pages of the operator's own site, which the client shows in a frame. */
const PAGES: Readonly<Record<string, InfoPage>> = {
  cookies: {
    title: { sr: 'Politika kolačića', en: 'Cookie policy', mk: 'Политика за колачиња' },
    text: {
      sr: 'Kolačići čuvaju vaš izbor jezika i prijavu, a nama pokazuju koje stranice treba popraviti. Možete da ih obrišete u podešavanjima pregledača kad god želite.',
      en: 'Cookies keep your choice of language and your login, and show us which pages need mending. You can delete them in the settings of your browser at any time.',
      mk: 'Колачињата ги чуваат вашиот избор на јазик и најавата, а нам ни покажуваат кои страници треба да се поправат. Можете да ги избришете во поставките на прелистувачот кога сакате.',
      ijekavian:
        'Kolačići čuvaju vaš izbor jezika i prijavu, a nama pokazuju koje stranice treba popraviti. Možete ih obrisati u podešavanjima preglednika kad god želite.',
    },
  },
};

export function registerInfoPages(root: Router, { edition }: Platform): void {
  root.get('/info/:page.html', ({ params, query }) => {
    const page = PAGES[params['page']!];
    if (!page) return reply(404, 'There is no such page');
    const asked = query.get('lang') ?? '';
    const language = edition.languages.includes(asked) ? asked : edition.languages[0]!;
    const [title, text] = [page.title, page.text].map((names) => nameIn(names, language));
    const html = `<!doctype html>
<html lang="${language}">
  <meta charset="utf-8">
  <meta name="viewport" content="width=device-width">
  <title>${title}</title>
  <style>body { max-width: 60ch; margin: 32px auto; padding: 0 16px; background: #fff; color: #10201a; font: 16px/1.5 system-ui }</style>
  <h1>${title}</h1>
  <p>${text}</p>
</html>`;
    return reply(200, html, { 'Content-Type': 'text/html; charset=utf-8' });
  });
}
