import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { FilterParameters } from '../../core/offer/filter-parameters';
import { Modals } from '../../core/overlays/modals';
import { AppSettings } from '../../core/settings/app-settings';
import type { BetPickGroupPosition } from '../../offer-data/catalogue/bet-page-layout';
import type { BetPickGroup } from '../../offer-data/catalogue/bet-pick-catalogue';
import { BetPickService } from '../../offer-data/catalogue/bet-pick-service';
import { BetPickGroupModal } from '../bet-pick-group-modal/bet-pick-group-modal';
import { BetPickGroupFilter } from './bet-pick-group-filter';

const MARKETS = ['Result', 'Total', 'Handicap', 'Halves', 'Corners'];

describe('BetPickGroupFilter', () => {
  const columns: number[] = [];
  const modals = { open: vi.fn(), dismiss: vi.fn() };
  const buttons = (element: HTMLElement, selector: string) =>
    [...element.querySelectorAll<HTMLElement>(selector)].map((button) => button.textContent.trim());

  beforeEach(() => {
    columns.length = 0;
    vi.clearAllMocks();
    localStorage.clear();
    TestBed.configureTestingModule({
      providers: [
        provideTranslateService(),
        { provide: Modals, useValue: modals },
        { provide: FilterParameters, useValue: {} },
      ],
    });
    TestBed.inject(AppSettings).application = 'MOBILE';
    const betPicks = TestBed.inject(BetPickService);
    const groups = MARKETS.map((name, index) => ({ id: index + 1, name, sport: 'S' }) as BetPickGroup);
    const betPickGroupPositions = groups.map(
      ({ id }) => ({ betPickGroupId: id, columnPosition: id, picksPerRow: 3 }) as BetPickGroupPosition,
    );
    betPicks.data = { betPickGroupMap: Object.fromEntries(groups.map((group) => [group.id, group])) };
    betPicks.betPages = { MOBILE_PREMATCH_TOP: { S: { DEFAULT: [{ betPickGroupPositions }] } } };
    betPicks.version.set(1);
  });

  const open = async () => {
    const bar = TestBed.createComponent(BetPickGroupFilter);
    bar.componentInstance.columnOutput.subscribe((column) => columns.push(column));
    bar.componentRef.setInput('sport', 'S');
    await bar.whenStable();
    const element: HTMLElement = bar.nativeElement;
    const tap = async (selector: string) => {
      element.querySelector<HTMLElement>(selector)!.click();
      await bar.whenStable();
    };
    const give = async (input: 'sport' | 'list', value: unknown) => {
      bar.componentRef.setInput(input, value);
      await bar.whenStable();
    };
    return { element, tap, give };
  };
  const arrange = async () => {
    const modal = TestBed.createComponent(BetPickGroupModal);
    modal.componentRef.setInput('sport', 'S');
    await modal.whenStable();
    return modal;
  };

  it('shows the markets in the order and with the stars that the user has saved', async () => {
    const modal = await arrange();
    const element: HTMLElement = modal.nativeElement;
    element.querySelectorAll<HTMLElement>('.pin')[4]!.click();
    const lastHandle = element.querySelectorAll('ion-reorder')[1]!;
    lastHandle.dispatchEvent(new KeyboardEvent('keydown', { key: 'ArrowUp' }));
    await modal.whenStable();
    lastHandle.dispatchEvent(new KeyboardEvent('keydown', { key: 'ArrowUp' }));
    await modal.whenStable();
    expect(buttons(element, '.name')).toEqual(['Result', 'Total', 'Handicap', 'Corners', 'Halves']);
    element.querySelector<HTMLElement>('.save')!.click();

    const bar = await open();
    expect(buttons(bar.element, '[id]')).toEqual(['Result', 'Total', 'Handicap', 'Corners', 'Halves']);
    await bar.tap('.icon-pin');
    expect(buttons(bar.element, '[id]')).toEqual(['Corners']);
    expect(columns).toEqual([1, 5]);
  });

  it('keeps the selection when the catalogue is reloaded, and resets it for another sport or list', async () => {
    const bar = await open();
    await bar.tap('#groupBtn_3');
    TestBed.inject(BetPickService).version.set(2);
    await bar.give('sport', 'S');
    expect(buttons(bar.element, '[aria-pressed=true]')).toEqual(['Handicap']);
    await bar.give('sport', null);
    await bar.give('sport', 'S');
    expect(buttons(bar.element, '[aria-pressed=true]')).toEqual(['Result']);
    await bar.tap('#groupBtn_3');
    await bar.give('list', []);
    expect(buttons(bar.element, '[aria-pressed=true]')).toEqual(['Result']);
    expect(columns).toEqual([1, 3, 1, 3, 1]);
  });

  it('emits no column if no market is starred, but the one that the user selects in the dialog', async () => {
    const { element, tap } = await open();
    await tap('.icon-pin');
    expect([buttons(element, '[id]'), columns]).toEqual([[], [1]]);

    Element.prototype.scrollIntoView = vi.fn();
    modals.open.mockResolvedValue({ onDidDismiss: async () => ({ data: 3 }) });
    await tap('.icon-plus');
    await vi.waitFor(() => expect(element.querySelector('.selected')?.textContent.trim()).toBe('Handicap'));
    expect(columns).toEqual([1, 3]);
    expect(buttons(element, '[id]')).toEqual(MARKETS);
  });
});
