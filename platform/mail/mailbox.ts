import type { Account } from '../accounts/accounts.ts';

/** Contains a link, a code, or a link to a page that asks for the code. */
export interface Mail {
  readonly page?: string;
  readonly code?: string;
}

/** E-mails to all users. They are only written to the log, because none are really sent. */
export class Mailbox {
  private readonly mails = new Map<string, Mail>();

  send({ info }: Account, mail: Mail): void {
    const address = String(info['email']);
    const { page, code } = mail;
    console.log(
      `Mail to ${address}:`,
      [page && `open ${page}`, code && `code ${code}`].filter(Boolean).join(', '),
    );
    this.mails.set(address, mail);
  }

  lastTo(address: string): Mail | undefined {
    return this.mails.get(address);
  }

  reset(): void {
    this.mails.clear();
  }
}
