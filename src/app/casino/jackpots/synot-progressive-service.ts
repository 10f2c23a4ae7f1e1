import { Service } from '@angular/core';
import { ProviderJackpotFeed } from './provider-jackpot-feed';

/** The progressive bonus jackpot of the Synot games; its amounts are shown as they are sent. */
@Service()
export class SynotProgressiveService extends ProviderJackpotFeed {}
