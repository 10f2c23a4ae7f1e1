export interface LoginCredentials {
  readonly username: string;
  readonly password: string;
  readonly rememberMe: boolean;
}

export interface LoginResponse {
  readonly token: string;
  readonly rtkn: string;
  readonly utkn: string;
  readonly cstamp: string;
  readonly uuid: string;
}

/** Response body of a refused login. */
export interface LoginErrorBody {
  readonly status?: string;
  readonly message?: string;
}

export interface LoginError {
  readonly title: string;
  readonly message: string;
  readonly errorStatus: string | undefined;
}

export interface PushTopicRequest {
  readonly type: 'SUBSCRIBE' | 'UNSUBSCRIBE';
  readonly topic: string;
}

/** Where the user gets after the login: to a QR deposit, to an address, or to the home page (`null`). */
export type LoginDestination =
  { readonly qrtkn: string; readonly amount: number } | { readonly redirectUrl: string } | null;

/** Data from the link that opened the login. */
export interface LoginLink {
  readonly ticketUuid?: string | null;
  readonly userUuid?: string | null;
  readonly qrtkn?: string | null;
  readonly amount?: number | null;
  readonly redirectUrl?: string | null;
}
