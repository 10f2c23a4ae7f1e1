type TextKey =
  | `fasttrack.${'delete_msg' | 'email_received' | 'empty_inbox' | 'questions_mail_us' | 'valid_until'}`
  | `global.${'back' | 'read_more'}`
  | 'contact_us'
  | 'profile_menu.messages';

interface FastTrackOptions {
  readonly rich: boolean;
  readonly moreTexts: boolean;
  readonly contactEmail: string;
  readonly text: (key: TextKey) => string;
}

/** Returns the settings for the CRM's inbox and notifications. Its script reads them from the page. */
export function fastTrackSettings({ rich, moreTexts, contactEmail, text }: FastTrackOptions) {
  const short = {
    recieved: `${text('fasttrack.email_received')}:`,
    questionsShort: `${text('contact_us')}:`,
    readMore: text('global.read_more'),
  };
  const full = {
    ...short,
    validUntil: `${text('fasttrack.valid_until')}:`,
    questionsTop: text('fasttrack.questions_mail_us'),
    deleteMessagePrompt: text('fasttrack.delete_msg'),
    inboxEmpty: text('fasttrack.empty_inbox'),
    ...(moreTexts && { inboxHeader: text('profile_menu.messages'), backToList: text('global.back') }),
  };
  const richInbox = {
    enable: true,
    badgeId: '#ft-crm-inbox-badge',
    navBarLogo: 'assets/img/fasttrack-logo.png',
    contactEmail,
    supportLink: `mailto:${contactEmail}`,
    supportLinkText: contactEmail,
  };
  return {
    integrationVersion: 1.1,
    autoInit: true,
    rewards: { enable: true },
    enableCrmIntegration: true,
    inbox: rich ? richInbox : { enable: true },
    translations: rich ? full : short,
    enableJWT: true,
  };
}
