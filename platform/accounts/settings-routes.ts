import { accepted, refused } from '../http/envelope.ts';
import type { Platform } from '../platform.ts';
import type { Account } from './accounts.ts';
import { forUsers } from './for-users.ts';

const CONSENTS = [
  'ft_email_enabled',
  'ft_sms_enabled',
  'ft_telephone_enabled',
  'ft_siteNotification_enabled',
  'ft_pushNotification_enabled',
  'ft_postMail_enabled',
];

/** Consents that can also be changed one by one, by the name of the channel in the path. */
const CONSENT_BY_CHANNEL = {
  SMS: 'ft_sms_enabled',
  Email: 'ft_email_enabled',
  PhoneCall: 'ft_telephone_enabled',
};

/** Ways in which the operator may contact a user, and whether the user takes part in contests and tournaments. */
export function registerSettings({ vudo, sessions }: Platform): void {
  const optOuts = new WeakMap<Account, Set<string>>();
  const setOptOut = (account: Account, what: string, isOptedOut: boolean) => {
    const own = optOuts.get(account) ?? new Set<string>();
    if (isOptedOut) own.add(what);
    else own.delete(what);
    optOuts.set(account, own);
  };
  const hasOptedOut = (account: Account, what: string) => !!optOuts.get(account)?.has(what);

  vudo.get(
    '/profile/getFasttrackConsents.html',
    forUsers(sessions, (account) =>
      accepted(CONSENTS.map((type) => ({ type, optedId: !hasOptedOut(account, type) }))),
    ),
  );
  vudo.post(
    '/profile/updateFastTrackConsents.json',
    forUsers(sessions, (account, { form }) => {
      const changes = [...form()];
      if (!changes.every(([type]) => CONSENTS.includes(type))) return refused('There is no such consent');
      for (const [type, value] of changes) setOptOut(account, type, value !== 'true');
      return accepted();
    }),
  );

  vudo.get(
    '/profile/getNoActiveContest.json',
    forUsers(sessions, (account) => ({ string: String(hasOptedOut(account, 'Contest')) })),
  );
  for (const name of ['Contest', 'Tournament']) {
    vudo.post(
      `/profile/saveNoActive${name}.html`,
      forUsers(sessions, (account, { form }) => {
        setOptOut(account, name, form().get(`noActive${name}`) === 'true');
        return { string: 'SUCCESS' };
      }),
    );
  }
  for (const [channel, consent] of Object.entries(CONSENT_BY_CHANNEL)) {
    vudo.post(
      `/profile/update${channel}NotificationStatus.html`,
      forUsers(sessions, (account, { form }) => {
        setOptOut(account, consent, form().get('enabled') !== 'true');
        return accepted();
      }),
    );
  }
}
