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

/** Ways in which the operator may contact a user, and whether the user takes part in contests and tournaments. */
export function registerSettings({ vudo, sessions }: Platform): void {
  const refusals = new WeakMap<Account, ReadonlySet<string>>();
  const refuse = (account: Account, what: string, isRefused: boolean) => {
    const others = [...(refusals.get(account) ?? [])].filter((one) => one !== what);
    refusals.set(account, new Set(isRefused ? [...others, what] : others));
  };
  const isRefused = (account: Account, what: string) => !!refusals.get(account)?.has(what);

  vudo.get(
    '/profile/getFasttrackConsents.html',
    forUsers(sessions, (account) =>
      accepted(CONSENTS.map((type) => ({ type, optedId: !isRefused(account, type) }))),
    ),
  );
  vudo.post(
    '/profile/updateFastTrackConsents.json',
    forUsers(sessions, (account, { form }) => {
      const changes = [...form()];
      if (!changes.every(([type]) => CONSENTS.includes(type))) return refused('There is no such consent');
      for (const [type, value] of changes) refuse(account, type, value !== 'true');
      return accepted();
    }),
  );

  vudo.get(
    '/profile/getNoActiveContest.json',
    forUsers(sessions, (account) => ({ string: String(isRefused(account, 'contest')) })),
  );
  for (const [name, what] of [
    ['Contest', 'contest'],
    ['Tournament', 'tournament'],
  ] as const) {
    vudo.post(
      `/profile/saveNoActive${name}.html`,
      forUsers(sessions, (account, { form }) => {
        refuse(account, what, form().get(`noActive${name}`) === 'true');
        return { string: 'SUCCESS' };
      }),
    );
  }
  for (const [way, consent] of [
    ['SMS', 'ft_sms_enabled'],
    ['Email', 'ft_email_enabled'],
    ['PhoneCall', 'ft_telephone_enabled'],
  ] as const) {
    vudo.post(
      `/profile/update${way}NotificationStatus.html`,
      forUsers(sessions, (account, { form }) => {
        refuse(account, consent, form().get('enabled') !== 'true');
        return accepted();
      }),
    );
  }
}
