/*
 * Holds the messages of the registration in one table, which is built once when the module loads.
 * Each entry hands its variants to `localizedText()` by position: Serbian, English, Macedonian
 * and, for some entries, a fourth that is close or equal to the first. No language is chosen here:
 * `findDetailsError()` of the second step, for instance, returns a whole entry and leaves the
 * choice to its caller.
 */
import { localizedText } from '../texts/localized-text.ts';

/**
 * Only the position tells the languages apart, and as all variants are strings, the type checker
 * can't notice two that are swapped. A fourth text may repeat the first, as in `incomplete`, or be
 * left out, as in `quick`. The entry `questions` packs three questions into one string per
 * language, with "#" between them and in the same order, so the second part is about the street in
 * each variant. Limits are written out in the texts: the 18 years of `notOfAge` have to agree with
 * `ADULT` in second-step.ts, which decides when that message is returned.
 */
export const TEXTS = {
  activated: localizedText(
    'Nalog je aktiviran. Možete da se prijavite.',
    'Your account has been activated. You can log in now.',
    'Сметката е активирана. Можете да се најавите.',
    'Nalog je aktiviran. Možete se prijaviti.',
  ),
  badCode: localizedText(
    'Veza ili kod za aktivaciju nisu ispravni.',
    'The activation link or code is not valid.',
    'Врската или кодот за активација не се исправни.',
  ),
  mailSent: localizedText(
    'Poslali smo vam e-mail sa vezom za aktivaciju naloga.',
    'We have sent you an email with a link to activate your account.',
    'Ви испративме е-порака со врска за активација на сметката.',
  ),
  registered: localizedText(
    'Registracija je završena.',
    'Your registration is complete.',
    'Регистрацијата е завршена.',
  ),
  taken: localizedText('Već je zauzeto.', 'It is taken already.', 'Веќе е зафатено.'),
  takenEmail: localizedText(
    'Nalog sa ovim e-mailom već postoji.',
    'There is already an account with this email address.',
    'Веќе постои сметка со оваа е-адреса.',
  ),
  robot: localizedText(
    'Potvrdite još jednom da niste robot.',
    'Please confirm again that you are not a robot.',
    'Потврдете уште еднаш дека не сте робот.',
  ),
  badEmail: localizedText(
    'E-mail adresa nije ispravna.',
    'The email address is not valid.',
    'Е-адресата не е исправна.',
  ),
  badPassword: localizedText(
    'Lozinka mora imati najmanje 8 znakova, od toga slovo i cifru.',
    'The password must have at least 8 characters, including a letter and a digit.',
    'Лозинката мора да има најмалку 8 знаци, меѓу нив буква и цифра.',
  ),
  wrongPassword: localizedText(
    'Lozinka nije ispravna.',
    'The password is not correct.',
    'Лозинката не е исправна.',
  ),
  badPhone: localizedText(
    'Broj telefona nije ispravan.',
    'The phone number is not valid.',
    'Телефонскиот број не е исправен.',
  ),
  badPersonalNumber: localizedText(
    'Matični broj nije ispravan.',
    'The personal number is not valid.',
    'Матичниот број не е исправен.',
    'Matični broj nije ispravan.',
  ),
  incomplete: localizedText(
    'Popunite sva polja.',
    'Please fill in all fields.',
    'Пополнете ги сите полиња.',
    'Popunite sva polja.',
  ),
  notOfAge: localizedText(
    'Morate imati najmanje 18 godina.',
    'You must be at least 18 years old.',
    'Мора да имате најмалку 18 години.',
  ),
  conditions: localizedText(
    'Potrebno je da prihvatite uslove i da ste punoletni.',
    'You must accept the terms and be at least 18 years old.',
    'Треба да ги прифатите условите и да сте полнолетни.',
    'Potrebno je da prihvatite uslove i da ste punoljetni.',
  ),
  badAffiliate: localizedText(
    'Ovaj partner nam nije poznat.',
    'We do not know this affiliate.',
    'Овој партнер не ни е познат.',
  ),
  quick: localizedText('Brza registracija', 'Quick registration', 'Брза регистрација'),
  quickText: localizedText(
    'Vaš mobilni operater ovde potvrđuje broj telefona.',
    'Here your mobile operator confirms your phone number.',
    'Тука вашиот мобилен оператор го потврдува телефонскиот број.',
    'Vaš mobilni operater ovdje potvrđuje broj telefona.',
  ),
  questions: localizedText(
    'Ime prvog ljubimca?#Ulica u kojoj ste odrasli?#Ime osnovne škole?',
    'The name of your first pet?#The street where you grew up?#The name of your primary school?',
    'Името на првото милениче?#Улицата во која пораснавте?#Името на основното училиште?',
  ),
};
