import { DatePipe } from '@angular/common';
import { Component, computed, inject, input } from '@angular/core';
import { RouterLink } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { ProvidersService } from '../../../casino/games/providers-service';
import { CurrencyFormatPipe } from '../../../core/pipes/currency-format-pipe';
import { NumberFormatPipe } from '../../../core/pipes/number-format-pipe';
import { AppSettings } from '../../../core/settings/app-settings';
import { ParameterUtils } from '../../../core/settings/parameter-utils';
import { AppNavigationRoutes } from '../../../routing/named-routes';
import type { FreebetTotalBonusInfo } from '../../user/user-accounts';
import {
  fillPlaceholders,
  turnoverConditions,
  turnoverMultiple,
  turnoverProgress,
} from '../freebet-conditions';

/** Minimum width of the progress bar in percent, so that its text fits. */
const MIN_BAR_WIDTH = 20;

const BETS_AND_GAMES_TEXTS = {
  korrs: 'freebet.info_text_bet_and_synot',
  korba: 'freebet.info_text_bet_and_synot_ba',
} as const;
const GAMES_RULE = {
  korba: 'profile_info.freebet_blocked_synot_2_ba',
  korme: 'profile_info.freebet_blocked_synot_2_me',
} as const;

/** Shows how much of the free bets is locked, and what is still required to unlock each bonus. */
@Component({
  selector: 'qz-freebet-card',
  imports: [CurrencyFormatPipe, DatePipe, NumberFormatPipe, RouterLink, TranslatePipe],
  templateUrl: './freebet-card.html',
  styleUrl: './freebet-card.css',
})
export class FreebetCard {
  readonly balance = input.required<number>();
  readonly info = input.required<FreebetTotalBonusInfo>();

  protected readonly transactions = `/${AppNavigationRoutes.PROFILE_TRANSACTIONS}`;
  protected readonly fillPlaceholders = fillPlaceholders;
  protected readonly multiple = turnoverMultiple;
  protected readonly bonuses = computed(() =>
    this.info().freebetBonusInfoList.map((bonus) => {
      const progress = turnoverProgress(bonus);
      return { ...bonus, progress, width: Math.max(progress ?? 0, MIN_BAR_WIDTH) };
    }),
  );

  private readonly parameters = inject(ParameterUtils);
  private readonly providers = inject(ProvidersService);
  private readonly edition = inject(AppSettings).properties?.['instanceCode'] as string;

  /** Empty unless the operator has set the conditions in detail. */
  protected readonly conditions = turnoverConditions(
    this.parameters.getParameterValue<string>('CONDITION_FOR_BONUS_TURNOVER') ?? '',
  );
  protected readonly canUnlockByGames = computed(() =>
    this.providers.isEnableProvider(this.parameters.getIcParameterValue('provider3')),
  );
  protected readonly rule = computed(() =>
    this.canUnlockByGames()
      ? forEdition(BETS_AND_GAMES_TEXTS, this.edition, 'freebet.info_text_bet_and_synot.default')
      : 'freebet.info_text',
  );
  protected readonly gamesRule = forEdition(GAMES_RULE, this.edition, 'profile_info.freebet_blocked_synot_2');
}

function forEdition<Text extends string, Fallback extends string>(
  texts: Readonly<Record<string, Text>>,
  edition: string,
  fallback: Fallback,
): Text | Fallback {
  return texts[edition] ?? fallback;
}
