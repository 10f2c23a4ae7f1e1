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
  private readonly selectedUuid = signal<string | null>(null);

  constructor(read: (uuid: () => string | null) => OpenRow['ticket']) {
    this.ticket = read(this.selectedUuid);
  }

  isExpanded({ uuid }: Row): boolean {
    if (this.selectedUuid() !== uuid) return false;
    return this.ticket.status() === 'idle' || (this.ticket.hasValue() && !!this.ticket.value());
  }

  isOpening(row: Row): boolean {
    return this.selectedUuid() === row.uuid && this.ticket.isLoading() && !this.isExpanded(row);
  }

  hasFailed(row: Row): boolean {
    return this.selectedUuid() === row.uuid && !this.ticket.isLoading() && !this.isExpanded(row);
  }

  toggleSection(row: Row): void {
    if (this.isExpanded(row)) this.close();
    else if (this.selectedUuid() === row.uuid) this.ticket.reload();
    else this.selectedUuid.set(row.uuid);
  }

  close(): void {
    this.selectedUuid.set(null);
  }

  /** Reloads the ticket, because it may be outdated. */
  refresh(): void {
    if (this.selectedUuid()) this.ticket.reload();
  }
}
