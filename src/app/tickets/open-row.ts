import { type Resource, signal } from '@angular/core';
import type { ITicket } from './played/played-ticket';

interface Row {
  readonly uuid: string;
}

/**
 * The one row of a list that is expanded to show its whole ticket. It expands when the ticket is loaded, or at
 * once if the row has none.
 */
export class OpenRow {
  readonly ticket: Resource<ITicket | null | undefined> & { reload(): boolean };
  private readonly wanted = signal<string | null>(null);

  constructor(read: (uuid: () => string | null) => OpenRow['ticket']) {
    this.ticket = read(this.wanted);
  }

  isExpanded({ uuid }: Row): boolean {
    if (this.wanted() !== uuid) return false;
    return this.ticket.status() === 'idle' || (this.ticket.hasValue() && !!this.ticket.value());
  }

  isOpening(row: Row): boolean {
    return this.wanted() === row.uuid && this.ticket.isLoading() && !this.isExpanded(row);
  }

  hasFailed(row: Row): boolean {
    return this.wanted() === row.uuid && !this.ticket.isLoading() && !this.isExpanded(row);
  }

  toggleSection(row: Row): void {
    if (this.isExpanded(row)) this.close();
    else if (this.wanted() === row.uuid) this.ticket.reload();
    else this.wanted.set(row.uuid);
  }

  close(): void {
    this.wanted.set(null);
  }

  /** Reloads the ticket, because it may be outdated. */
  refresh(): void {
    if (this.wanted()) this.ticket.reload();
  }
}
