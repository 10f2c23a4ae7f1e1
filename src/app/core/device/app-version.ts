/** The version of the native app, as the stores know it. */
export const AppVersion = '11.2.3';
