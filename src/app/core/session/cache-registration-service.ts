import { Service } from '@angular/core';

/**
 * Remembers until when the response from an address may be reused. The client itself always sends the request;
 * the list is kept for external callers.
 */
@Service()
export class CacheRegistrationService {
  private readonly expiries = new Map<string, number>();

  /** An address that is already registered keeps its expiry time. */
  addToCache(address: string, duration: number): void {
    if (!this.expiries.has(address)) this.expiries.set(address, Date.now() + duration);
  }

  isInCache(address: string): boolean {
    return this.expiries.has(address);
  }

  getExpiredTimeForCache(address: string): number | undefined {
    return this.expiries.get(address);
  }

  deleteFromCache(address: string): void {
    this.expiries.delete(address);
  }
}
