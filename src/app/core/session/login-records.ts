export interface LoginCredentials {
  readonly username: string;
  readonly password: string;
  readonly rememberMe: boolean;
}

export interface LoginAnswer {
  readonly token: string;
  readonly rtkn: string;
  readonly utkn: string;
  readonly cstamp: string;
  readonly uuid: string;
}

/** The body of a refused login. */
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

/** Where a login leads: to a QR deposit, to an address, or (null) home. */
export type LoginFinished =
  { readonly qrtkn: string; readonly amount: number } | { readonly redirectUrl: string } | null;

/** What the link that opened the login carries. */
export interface LoginLink {
  readonly ticketUuid?: string | null;
  readonly userUuid?: string | null;
  readonly qrtkn?: string | null;
  readonly amount?: number | null;
  readonly redirectUrl?: string | null;
}
