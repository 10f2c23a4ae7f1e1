/** The two views of the application. The width of the window decides which is shown. */
export type ViewType = 'MOBILE' | 'DESKTOP';

/** Application type in requests to the platform. `KIOSK` is set from outside before the startup. */
export type ApplicationType = ViewType | 'KIOSK';
