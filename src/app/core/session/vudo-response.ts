/** The format in which the platform responds to most requests that change something. */
export interface VudoResponse<T = unknown> {
  readonly vudoResponseStatus: 'OK' | 'ERROR';
  /** Text for the user, in their language. */
  readonly message?: string | null;
  readonly data?: T | null;
}
