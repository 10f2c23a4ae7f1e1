import { Service } from '@angular/core';

export interface Ticket {
  getMatchesAsArray(): readonly unknown[];
}

/** Holds the bet slip; nothing can be put on it yet, so it is empty. */
@Service()
export class TicketService {
  private readonly ticket: Ticket = { getMatchesAsArray: () => [] };

  getTicket(): Ticket {
    return this.ticket;
  }
}
