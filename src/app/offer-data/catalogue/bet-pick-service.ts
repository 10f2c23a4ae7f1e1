import { Service, computed, inject, signal, untracked } from '@angular/core';
import { type Observable, ReplaySubject } from 'rxjs';
import { type NonNull, nullIfNoContent } from '../../core/requests/response-operators';
import { pathOf } from '../../core/requests/path-of';
import { responseOf } from '../../core/session/response-of';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { ViewTypeService } from '../../core/view-type/view-type-service';
import { FavoriteService } from '../favourites/favorite-service';
import { lineToShow, oddValueIfOpen } from '../odds/line-choice';
import type { BetMap, EsMatch } from '../prematch/es-match';
import { OfferApi } from '../prematch/offer-api';
import {
  type BetPage,
  BetPageKind,
  type BetPageLayout,
  type BetPickGroupPosition,
  type PhaseLayouts,
  betPageName,
  positionsFor,
} from './bet-page-layout';
import type {
  BetDefinition,
  BetPick,
  BetPickCatalogue,
  BetPickGroup,
  OrderedBetPickGroup,
} from './bet-pick-catalogue';

type Sport = string | null | undefined;
type Phase = string | null | undefined;
type Positions = readonly BetPickGroupPosition[] | null;

/**
 * Names of all outcomes, and the markets that each page shows. Every load replaces this reference data as a
 * whole. The methods return the stored records, not copies, unless they say otherwise.
 */
@Service()
export class BetPickService {
  data: BetPickCatalogue | null = null;
  betPages: BetPageLayout | null = null;

  private readonly api = inject(OfferApi);
  private readonly viewType = inject(ViewTypeService);
  private readonly parameters = inject(ParameterUtils);
  private readonly favorites = inject(FavoriteService);
  /** Changes with every load, so that templates and signals that read it are updated. */
  readonly version = signal(0);
  /**
   * `true` when both documents have loaded, even if they are empty. Until then, screens can't tell whether a match
   * has odds.
   */
  readonly isReady = computed(() => this.version() > 0 && this.loadedDocuments.size === 2);

  private readonly catalogueReady = new ReplaySubject<void>(1);
  private readonly pagesReady = new ReplaySubject<BetPageLayout>(1);
  /**
   * The latest request for each document. Responses to older ones are ignored: they may be in the previous
   * language.
   */
  private readonly latestRequests = new Map<string, Observable<unknown>>();
  private readonly loadedDocuments = new Set<string>();

  initializeBetPick(): Promise<boolean> {
    return this.load<BetPickCatalogue>('catalogue', '/ttg_lang', (catalogue) => {
      this.data = catalogue;
      this.version.update((version) => version + 1);
      if (catalogue) this.catalogueReady.next();
    });
  }

  initializeBetPages(device: string): Promise<boolean> {
    return this.load<{ betPages?: BetPageLayout }>('pages', pathOf`/bp/${device}`, (response) => {
      this.betPages = response?.betPages ?? null;
      this.version.update((version) => version + 1);
      if (this.betPages) this.pagesReady.next(this.betPages);
    });
  }

  isBetPickDataReady(): Observable<void> {
    return this.catalogueReady.asObservable();
  }

  getLiveTopSubject(): Observable<BetPageLayout> {
    return this.pagesReady.asObservable();
  }

  /** The key consists of the outcome's code in the offer and the sport: "1_S". */
  getBetPickByKey(key: string | null | undefined, groupId?: number | null): BetPick | undefined {
    if (key == null) return undefined;
    const pickOfGroup = groupId == null ? undefined : this.data?.betPickBPGMap?.[`${key}_${groupId}`];
    return pickOfGroup ?? this.data?.betPickMap?.[key];
  }

  getBetPickGroupByKey(groupId: number | null | undefined): BetPickGroup | undefined {
    return groupId == null ? undefined : this.data?.betPickGroupMap?.[groupId];
  }

  getBetByCode(betCode: number): BetDefinition | null {
    return this.data?.betMap?.[betCode] ?? null;
  }

  getLiveTopBetPickGroupPositionList(sport: Sport, phase?: Phase): Positions {
    return this.positions(BetPageKind.LIVE_TOP, sport, phase);
  }

  getLiveSpecialBetPickGroupPositionList(sport: Sport, phase?: Phase): Positions {
    return this.positions(BetPageKind.LIVE_SPECIAL, sport, phase);
  }

  getPMTopBetPickGroupPositionList(sport: Sport, phase?: Phase): Positions {
    return this.positions(BetPageKind.PREMATCH_TOP, sport, phase);
  }

  getPMSpecialBetPickGroupPositionList(sport: Sport, phase?: Phase): Positions {
    return this.positions(BetPageKind.PREMATCH_SPECIAL, sport, phase);
  }

  getPlayersTopBetPickGroupPositionList(sport: Sport, phase?: Phase): Positions {
    return this.positions(BetPageKind.PLAYERS_TOP, sport, phase);
  }

  getPlayersSpecialBetPickGroupPositionList(sport: Sport, phase?: Phase): Positions {
    return this.positions(BetPageKind.PLAYERS_SPECIAL, sport, phase);
  }

  getOutrightsTopBetPickGroupPositionList(sport: Sport, phase?: Phase): Positions {
    return this.positions(BetPageKind.OUTRIGHTS_TOP, sport, phase);
  }

  getOutrightsSpecialBetPickGroupPositionList(sport: Sport, phase?: Phase): Positions {
    return this.positions(BetPageKind.OUTRIGHTS_SPECIAL, sport, phase);
  }

  getPMBonusTipBetPickGroupPositionList(sport: Sport, phase?: Phase): Positions {
    return this.positions(BetPageKind.BONUS_TIP, sport, phase);
  }

  /** The page depends on the application type at startup. Resizing the window doesn't change it. */
  getBetPageName(kind: BetPageKind): string | undefined {
    return betPageName(this.viewType.getViewTypeValueForFeature('betPage'), kind);
  }

  getBetPageMapForLiveTop(): BetPage {
    return this.page(BetPageKind.LIVE_TOP) ?? {};
  }

  getLiveTopBetPickGroupPositionMapPerPhase(sport: string): PhaseLayouts | null {
    return this.getBetPageMapForLiveTop()[sport] ?? null;
  }

  /**
   * Returns copies of the sport's market groups in layout order, each with the order number and favourite mark
   * that the user has chosen.
   */
  getPMTopBetPickGroupList(sport: Sport, bonusTip = false): OrderedBetPickGroup[] {
    const kind = bonusTip ? BetPageKind.BONUS_TIP : BetPageKind.PREMATCH_TOP;
    const positionedGroups = (this.positions(kind, sport) ?? []).flatMap((position) => {
      const group = this.getBetPickGroupByKey(position.betPickGroupId);
      return group ? [{ position, group }] : [];
    });
    const order = this.favorites.groupFavoriteMap.get(sport ?? '');
    const isOrderComplete = !!order && positionedGroups.every(({ group }) => order.has(String(group.id)));
    if (order && !isOrderComplete && !bonusTip) {
      untracked(() => this.favorites.deleteSportFromGroupFavoriteMap(sport!));
    }

    return positionedGroups.map(({ position, group }) => {
      const chosen = isOrderComplete ? order.get(String(group.id)) : undefined;
      return {
        ...group,
        specialBetValueTypes: null,
        favorite: chosen?.favorite ?? false,
        orderNumber: chosen?.order ?? position.columnPosition,
      };
    });
  }

  /** Returns the number of the column with which a list opens: that of the group that the user put first. */
  getPMFirstColumn(sport: Sport, favoritesOnly = false): number {
    const groups = this.getPMTopBetPickGroupList(sport);
    const [first] = groups
      .filter(({ favorite }) => favorite || !favoritesOnly)
      .sort((one, other) => one.orderNumber - other.orderNumber);
    return first ? groups.findIndex(({ id }) => id === first.id) + 1 : 1;
  }

  /** Tells whether the sport shows several groups in one column, which then can't be selected one by one. */
  isPMTopSpecialSport(sport: Sport): boolean {
    const columns = (this.positions(BetPageKind.PREMATCH_TOP, sport) ?? []).map(
      ({ columnPosition }) => columnPosition,
    );
    return new Set(columns).size < columns.length;
  }

  getFirstBetPickGroupForSport(sport: Sport): number | null {
    return this.getPMTopBetPickGroupList(sport)[0]?.id ?? null;
  }

  findBetPickGroupForTipType(tipType: string | number, sport: Sport): OrderedBetPickGroup | null {
    const hasTipType = ({ tipTypes }: BetPickGroup) =>
      tipTypes?.some((own) => String(own) === String(tipType));
    return this.getPMTopBetPickGroupList(sport).findLast(hasTipType) ?? null;
  }

  /** Returns the groups that a duel in a super match shows. */
  getBetPickGroupListForMatch(match: EsMatch | null | undefined): BetPickGroup[] | undefined {
    const positions = match && this.positions(BetPageKind.PREMATCH_TOP, match.sport);
    if (!positions) return undefined;
    const byColumn = positions.toSorted((one, other) => one.columnPosition - other.columnPosition);
    return this.groupsWithOdds(match, byColumn);
  }

  /** Returns the groups at these positions that have an odd for the match. */
  groupsWithOdds(match: EsMatch, positions: readonly BetPickGroupPosition[]): BetPickGroup[] {
    return this.applyPositions(positions).filter((group) =>
      group.tipTypes?.some((tipType) => (this.getOddValue(match, tipType, group) ?? 0) > 0),
    );
  }

  getPMSpecValue(betMap: BetMap | null | undefined, group: BetPickGroup | null | undefined): string | null {
    return lineToShow(betMap, group);
  }

  /** Returns the odd of one outcome at the line that its group shows, or `null` if it is closed. */
  getOddValue(match: EsMatch, code: number, group?: BetPickGroup | null): number | null {
    if (match.betMap) {
      const line = lineToShow(match.betMap, group);
      return line === null ? null : oddValueIfOpen(match.betMap[code]?.[line]);
    }
    const tipType = this.parameters.isIcParameterOn('useBetPickAsKey')
      ? this.getBetPickByKey(`${code}_${match.sport}`)?.tipTypeCode
      : code;
    return (tipType === undefined ? null : match.odds?.[tipType]) ?? null;
  }

  private page(kind: BetPageKind): BetPage | null {
    const name = this.getBetPageName(kind);
    return name ? (this.betPages?.[name] ?? null) : null;
  }

  private positions(kind: BetPageKind, sport: Sport, phase?: Phase): Positions {
    return positionsFor(this.page(kind), sport, phase);
  }

  /**
   * Copies the display settings of the positions to the stored groups and returns those. Skips groups that
   * aren't in the catalogue.
   */
  private applyPositions(positions: readonly BetPickGroupPosition[]): BetPickGroup[] {
    return positions.flatMap(({ betPickGroupId, specialValuePosition, picksPerRow }) => {
      const group = this.getBetPickGroupByKey(betPickGroupId);
      return group ? [Object.assign(group, { specialValuePosition, picksPerRow })] : [];
    });
  }

  /** If the request fails, the document loaded before is kept. */
  private async load<T extends NonNull>(
    document: string,
    path: string,
    apply: (response: T | null) => void,
  ): Promise<boolean> {
    const request = this.api.request<T>(path).pipe(nullIfNoContent);
    this.latestRequests.set(document, request);
    try {
      const response = await responseOf(request);
      if (this.latestRequests.get(document) === request) {
        this.loadedDocuments.add(document);
        apply(response);
      }
      return true;
    } catch (error) {
      console.error(`Could not load the ${document} of the offer:`, error);
      return false;
    }
  }
}
