import { Location } from '@angular/common';
import { TestBed } from '@angular/core/testing';
import { Modals } from '../core/overlays/modals';
import { NavController } from '@ionic/angular/nav-controller';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { LiveMessageProcessorService } from '../offer-data/live/live-message-processor-service';
import { OfferNavService } from '../routing/offer-nav-service';
import { SnapOddsResultHandler } from './snap-odds-result-handler';

const RUNNING = [
  { id: 7, externalId: 'BR_123' },
  { id: 123, externalId: 'BR_9' },
  { id: 8, externalId: '' },
  { id: 9 },
];

describe('SnapOddsResultHandler', () => {
  const navigateForward = vi.fn();
  const back = vi.fn();
  const create = vi.fn();
  let close: () => void;

  const scan = (sportDataProviderCode: string, sportDataProviderMatchId: string) =>
    TestBed.inject(SnapOddsResultHandler).handleSuccessfulResult({
      sportEvent: { sportDataProviderCode, sportDataProviderMatchId },
    });

  beforeEach(() => {
    vi.clearAllMocks();
    vi.spyOn(console, 'log').mockReturnValue();
    const closed = new Promise<void>((resolve) => (close = resolve));
    create.mockResolvedValue({ present: vi.fn(), onDidDismiss: () => closed });
    TestBed.configureTestingModule({
      providers: [
        { provide: LiveMessageProcessorService, useValue: { getLiveHeadersRunning: () => RUNNING } },
        {
          provide: OfferNavService,
          useValue: { getLiveSpecialRoute: ({ id }: { id: number }) => `/live/${id}` },
        },
        { provide: NavController, useValue: { navigateForward } },
        { provide: Modals, useValue: { create } },
        { provide: Location, useValue: { back } },
      ],
    });
  });

  it.each([
    ['korvan', 'match:123', 123],
    ['other', 'sr:match:123', 7],
  ])('with data from "%s", opens the match "%s"', async (provider, match, id) => {
    await scan(provider, match);
    expect(navigateForward).toHaveBeenCalledExactlyOnceWith(`/live/${id}`);
    expect(create).not.toHaveBeenCalled();
  });

  it.each([
    ['other', 'sr:match:'],
    ['korvan', 'match:5'],
  ])('shows that the match "%s %s" is not live, then goes back', async (provider, match) => {
    const handled = scan(provider, match);
    await vi.dynamicImportSettled();
    await vi.waitFor(() => expect(create).toHaveBeenCalled());
    expect(create.mock.lastCall![0].componentProps).toEqual({ message: 'match.not_found' });
    expect(back).not.toHaveBeenCalled();
    close();
    await handled;
    expect(back).toHaveBeenCalledOnce();
    expect(navigateForward).not.toHaveBeenCalled();
  });
});
