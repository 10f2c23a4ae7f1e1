import { supportedLanguage } from '../editions/edition.ts';
import { htmlPage } from '../http/html-page.ts';
import { type Router, reply } from '../http/router.ts';
import type { Platform } from '../platform.ts';
import { type LocalizedText, translate } from './localized-text.ts';

interface InfoPage {
  readonly title: LocalizedText;
  readonly text: LocalizedText;
}

/** Pages of the operator's own site, which the client shows in an iframe. */
const PAGES: Readonly<Record<string, InfoPage>> = {
  cookies: {
    title: { sr: 'Politika kolačića', en: 'Cookie policy', mk: 'Политика за колачиња' },
    text: {
      sr: 'Kolačići čuvaju vaš izbor jezika i prijavu, a nama pokazuju koje stranice treba popraviti. Možete da ih obrišete u podešavanjima pregledača kad god želite.',
      en: 'Cookies store your language and your login, and help us improve this site. You can delete them in the settings of your browser at any time.',
      mk: 'Колачињата ги чуваат вашиот избор на јазик и најавата, а нам ни покажуваат кои страници треба да се поправат. Можете да ги избришете во поставките на прелистувачот кога сакате.',
      ijekavian:
        'Kolačići čuvaju vaš izbor jezika i prijavu, a nama pokazuju koje stranice treba popraviti. Možete ih obrisati u podešavanjima preglednika kad god želite.',
    },
  },
  'bank-account': {
    title: { sr: 'Uplata na račun u banci', en: 'Paying by bank transfer', mk: 'Уплата на сметка во банка' },
    text: {
      sr: 'Uplatite iznos na račun 265-1000000000001-96, primalac Korvan. U poziv na broj upišite svoj korisnički kod: po njemu znamo kome novac pripada. Uplata se vidi narednog radnog dana.',
      en: 'Transfer the amount to the account 265-1000000000001-96 of Korvan. Enter your user code as the reference, so that we can assign the payment to you. The money arrives on the next working day.',
      mk: 'Уплатете го износот на сметката 265-1000000000001-96, примач Korvan. Во повикот на број впишете го вашиот кориснички код: според него знаеме чии се парите. Уплатата се гледа следниот работен ден.',
    },
  },
};

export function registerInfoPages(root: Router, { edition }: Platform): void {
  root.get('/info/:page.html', ({ params, query }) => {
    const page = PAGES[params['page']!];
    if (!page) return reply(404, 'There is no such page');
    const language = supportedLanguage(edition, query.get('lang'));
    const [title, text] = [page.title, page.text].map((names) => translate(names, language));
    return htmlPage(language, title!, `<p>${text}</p>`);
  });
}
