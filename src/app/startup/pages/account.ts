import type { Routes } from '@angular/router';

type LoadPage = () => Promise<Routes>;

export const ContestPageModule: LoadPage = () =>
  import('../../account/promotions/contest-page/contest-page').then((m) => m.ContestPageModule);

export const GoogleMapsPageModule: LoadPage = () =>
  import('../../account/shops/google-maps-page/google-maps-page').then((m) => m.GoogleMapsPageModule);

export const UserProfilePageModule: LoadPage = () =>
  import('../../account/profile/user-profile-page/user-profile-page').then((m) => m.UserProfilePageModule);

export const UserDetailsPageModule: LoadPage = () =>
  import('../../account/profile/user-details-page/user-details-page').then((m) => m.UserDetailsPageModule);

export const UserLimitsPageModule: LoadPage = () =>
  import('../../account/limits/user-limits-page/user-limits-page').then((m) => m.UserLimitsPageModule);

export const UserTransactionsPageModule: LoadPage = () =>
  import('../../account/transactions/transactions-page/transactions-page').then(
    (m) => m.UserTransactionsPageModule,
  );

export const UserSettingsPageModule: LoadPage = () =>
  import('../../account/settings/user-settings-page/user-settings-page').then(
    (m) => m.UserSettingsPageModule,
  );
