/** The two faces of the application, told apart by the width of the window. */
export type ViewType = 'MOBILE' | 'DESKTOP';

/** What the platform is asked for; a kiosk terminal is set from outside before the start. */
export type ApplicationType = ViewType | 'KIOSK';
