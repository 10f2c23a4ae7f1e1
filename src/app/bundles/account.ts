import './every-visit';

export { UserLimitsPageModule } from '../account/limits/user-limits-page/user-limits-page';
export { UserDetailsPageModule } from '../account/profile/user-details-page/user-details-page';
export { UserProfilePageModule } from '../account/profile/user-profile-page/user-profile-page';
export { ContestPageModule } from '../account/promotions/contest-page/contest-page';
export { UserSettingsPageModule } from '../account/settings/user-settings-page/user-settings-page';
export { GoogleMapsPageModule } from '../account/shops/google-maps-page/google-maps-page';
export { UserTransactionsPageModule } from '../account/transactions/transactions-page/transactions-page';

export { UserLimitsModal } from '../account/limits/user-limits-modal/user-limits-modal';
export { GiftsModal } from '../account/promotions/gifts-modal/gifts-modal';
export { LandingPromoHandlerService } from '../account/promotions/landing-promo-handler-service';
export { LandingPromo } from '../account/promotions/landing-promo/landing-promo';
