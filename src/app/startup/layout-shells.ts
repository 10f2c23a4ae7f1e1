import type { Type } from '@angular/core';

type LoadShell = () => Promise<Type<unknown>>;

/*
 * The frames of the desktop pages; a phone never downloads them. A shell fills its folder with bars and
 * columns, and nothing changes here.
 */
export const MainLayout: LoadShell = () =>
  import('../layouts/main-layout/main-layout').then((m) => m.MainLayout);
export const LiveLayout: LoadShell = () =>
  import('../layouts/live-layout/live-layout').then((m) => m.LiveLayout);
export const ResultsLayout: LoadShell = () =>
  import('../layouts/results-layout/results-layout').then((m) => m.ResultsLayout);
export const VirutalLobbyLayout: LoadShell = () =>
  import('../layouts/virutal-lobby-layout/virutal-lobby-layout').then((m) => m.VirutalLobbyLayout);
export const ProfileLayout: LoadShell = () =>
  import('../layouts/profile-layout/profile-layout').then((m) => m.ProfileLayout);
export const ExternalLinksLayout: LoadShell = () =>
  import('../layouts/external-links-layout/external-links-layout').then((m) => m.ExternalLinksLayout);
export const RegistrationLayout: LoadShell = () =>
  import('../layouts/registration-layout/registration-layout').then((m) => m.RegistrationLayout);
export const EmptyLayout: LoadShell = () =>
  import('../layouts/empty-layout/empty-layout').then((m) => m.EmptyLayout);
