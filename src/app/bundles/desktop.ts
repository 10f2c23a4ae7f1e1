/** Layouts and menu of the desktop. Phones never download this chunk. */
export { EmptyLayout } from '../layouts/empty-layout/empty-layout';
export { ExternalLinksLayout } from '../layouts/external-links-layout/external-links-layout';
export { LiveLayout } from '../layouts/live-layout/live-layout';
export { MainLayout } from '../layouts/main-layout/main-layout';
export { ProfileLayout } from '../layouts/profile-layout/profile-layout';
export { RegistrationLayout } from '../layouts/registration-layout/registration-layout';
export { ResultsLayout } from '../layouts/results-layout/results-layout';
export { VirutalLobbyLayout } from '../layouts/virutal-lobby-layout/virutal-lobby-layout';
export { DesktopMenu } from '../startup/desktop-menu';
