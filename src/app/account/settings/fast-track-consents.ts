/** The user's marketing consents, as the operator's external CRM stores them. */
export interface FastTrackConsents {
  ft_email_enabled?: boolean;
  ft_sms_enabled?: boolean;
  ft_telephone_enabled?: boolean;
  ft_siteNotification_enabled?: boolean;
  ft_pushNotification_enabled?: boolean;
  ft_postMail_enabled?: boolean;
}

/** The consents that the settings page shows, in this order. */
export const FastTrackConsentType = {
  emailEnabled: 'ft_email_enabled',
  smsEnabled: 'ft_sms_enabled',
  pushNotificationEnabled: 'ft_pushNotification_enabled',
  siteNotificationEnabled: 'ft_siteNotification_enabled',
  telephoneEnabled: 'ft_telephone_enabled',
} as const satisfies Record<string, keyof FastTrackConsents>;

export type FastTrackConsentType = (typeof FastTrackConsentType)[keyof typeof FastTrackConsentType];
