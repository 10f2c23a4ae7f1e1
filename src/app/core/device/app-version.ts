/** The version of the native app in the stores. */
export const AppVersion = '11.2.3';
