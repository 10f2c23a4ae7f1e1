import { Service, inject, signal } from '@angular/core';
import { type Observable, firstValueFrom } from 'rxjs';
import { PlatformClock } from '../../core/requests/platform-clock';
import { Storage } from '../../core/session/storage';
import { ParameterUtils } from '../../core/settings/parameter-utils';
import { dayOf } from '../../core/texts/day-of';
import type { ITicket, ITicketMatch } from '../../tickets/played/played-ticket';
import { SettingsService } from '../settings/settings-service';
import { UserService } from '../user/user-service';
import { FcmService } from './fcm-service';
import {
  type ResultTopic,
  type TokensByDay,
  allTopics,
  hasPendingResults,
  isCoveredByFullTimeTopic,
  matchesOf,
  parseTokens,
  scoreTopic,
  specialTopics,
  topicName,
  serializeTokens,
} from './result-topics';

const STORAGE_KEY = 'res-notify';
/** This many milliseconds after midnight, the matches of the previous day count as past. */
const DAY_END_OFFSET = 10_800;

/**
 * Subscribes to push messages with the results of the matches on played tickets, and stores the subscriptions on
 * the device. Does nothing unless the instance parameter `vudo2ResultsNotificationEnabled` is on.
 */
@Service()
export class ResultsNotificationService {
  private readonly push = inject(FcmService);
  private readonly users = inject(UserService);
  private readonly settings = inject(SettingsService);
  private readonly clock = inject(PlatformClock);
  private readonly storage = inject(Storage);
  private readonly parameters = inject(ParameterUtils);
  private readonly subscribedTokens = signal<TokensByDay>(new Map());
  /** While a browser subscribes to or unsubscribes from a whole ticket, changes to single matches are ignored. */
  private isWholeTicketPending = false;

  async initMatchMap(paidTickets: Observable<string>): Promise<void> {
    if (!this.isResultsNotificationEnabled()) return;
    paidTickets.subscribe((uuid) => void this.subscribeTicketForResNotifications(uuid));
    this.storage.onChangeInOtherTab([STORAGE_KEY], () => void this.reloadSubscriptions());
    await this.reloadSubscriptions();
    await this.dropPastDays();
  }

  isResultsNotificationEnabled(): boolean {
    return this.parameters.isIcParameterOn('vudo2ResultsNotificationEnabled');
  }

  /** Subscribes to the matches of a new ticket, unless the user has switched off results. */
  async subscribeTicketForResNotifications(ticketUuid: string): Promise<void> {
    if (!this.isResultsNotificationEnabled()) return;
    try {
      const response = await firstValueFrom(this.users.getTicketByUuid(ticketUuid));
      const settings = await firstValueFrom(this.settings.getNotificationSettings(this.push.getToken()));
      if (settings?.resultsDisabled === false && response.ITicket) {
        await this.subscribeAllTicketMatchesForNotifications(response.ITicket);
      }
    } catch (error) {
      console.warn('Could not subscribe to the results of a new ticket:', error);
    }
  }

  async subscribeAllTicketMatchesForNotifications(ticket: ITicket): Promise<void> {
    if (!this.isResultsNotificationEnabled()) return;
    const matches = matchesOf(ticket).filter(
      (match) =>
        !this.isMatchSubscribedForNotifications(ticket, match) ||
        !this.isMatchScoreTypeSubscribedForNotifications(ticket, match),
    );
    if (!this.push.isBrowser()) {
      for (const match of matches) await this.subscribeMatchForNotification(ticket, match);
      return;
    }
    const open = matches.filter(hasPendingResults);
    await this.changeWholeTicket(() =>
      this.subscribeInBrowser(open.flatMap((match) => this.topicsToSubscribe(ticket, match))),
    );
  }

  async unsubscribeAllTicketMatchesForNotifications(ticket: ITicket): Promise<void> {
    if (!this.isResultsNotificationEnabled()) return;
    const matches = matchesOf(ticket).filter((match) => this.isMatchSubscribed(ticket, match));
    const topics = matches.flatMap((match) => allTopics(ticket, match));
    await this.changeWholeTicket(() => this.unsubscribeTopics(topics));
  }

  async subscribeMatchForNotification(ticket: ITicket, match: ITicketMatch): Promise<void> {
    if (!this.isResultsNotificationEnabled() || !hasPendingResults(match)) return;
    const topics = this.topicsToSubscribe(ticket, match);
    if (!this.push.isBrowser()) return this.subscribeOnDevice(topics);
    if (!this.isWholeTicketPending) await this.subscribeInBrowser(topics);
  }

  async unsubscribeMatchForNotification(ticket: ITicket, match: ITicketMatch): Promise<void> {
    if (!this.isResultsNotificationEnabled() || (this.push.isBrowser() && this.isWholeTicketPending)) return;
    await this.unsubscribeTopics(allTopics(ticket, match));
  }

  isMatchSubscribedForNotifications(ticket: ITicket, match: ITicketMatch): boolean {
    return this.isTopicSubscribed(scoreTopic(ticket, match));
  }

  isMatchScoreTypeSubscribedForNotifications(ticket: ITicket, match: ITicketMatch): boolean {
    return specialTopics(ticket, match).some((topic) => this.isTopicSubscribed(topic));
  }

  /** Matches that had ended before the user subscribed don't count. */
  isFullTicketSubscribedForNotifications(ticket: ITicket): boolean {
    const matches = matchesOf(ticket);
    const isSubscribed = (match: ITicketMatch) => this.isMatchSubscribed(ticket, match);
    return (
      matches.some(isSubscribed) && matches.every((match) => isSubscribed(match) || !hasPendingResults(match))
    );
  }

  private isMatchSubscribed(ticket: ITicket, match: ITicketMatch): boolean {
    return (
      this.isMatchSubscribedForNotifications(ticket, match) ||
      this.isMatchScoreTypeSubscribedForNotifications(ticket, match)
    );
  }

  private isTopicSubscribed({ day, token }: ResultTopic): boolean {
    return !!this.subscribedTokens().get(day)?.has(token);
  }

  /** Leaves out the topic of the score if the topic of the full-time result covers it. */
  private topicsToSubscribe(ticket: ITicket, match: ITicketMatch): readonly ResultTopic[] {
    const special = specialTopics(ticket, match);
    const isCovered = isCoveredByFullTimeTopic(ticket, match, this.subscribedTokens());
    return isCovered ? special : [scoreTopic(ticket, match), ...special];
  }

  private async subscribeOnDevice(topics: readonly ResultTopic[]): Promise<void> {
    for (const topic of topics.filter((one) => !this.isTopicSubscribed(one))) {
      try {
        await this.push.subscribeTopik(topicName(topic.token));
        await this.addSubscriptions([topic]);
      } catch (error) {
        console.error('Fcm subscribe error: ', error);
      }
    }
  }

  /** Topics count as subscribed only after the platform has responded. */
  private async subscribeInBrowser(topics: readonly ResultTopic[]): Promise<void> {
    const pushToken = this.push.getToken();
    if (!pushToken) return;
    try {
      await firstValueFrom(this.push.subscribeWebTokenToTopics(pushToken, namesOf(topics)));
      await this.addSubscriptions(topics);
    } catch (error) {
      console.error('Fcm subscribe error: ', error);
    }
  }

  /** If a browser can't unsubscribe, its topics still count as subscribed, as their messages still arrive. */
  private async unsubscribeTopics(topics: readonly ResultTopic[]): Promise<void> {
    if (!(await this.unsubscribe(namesOf(topics)))) return;
    await this.reloadSubscriptions();
    const days = new Map(this.subscribedTokens());
    for (const { day, token } of topics) {
      const left = new Set(days.get(day));
      left.delete(token);
      if (left.size) days.set(day, left);
      else days.delete(day);
    }
    await this.store(days);
  }

  private async unsubscribe(names: readonly string[]): Promise<boolean> {
    if (!names.length) return true;
    if (!this.push.isBrowser()) {
      for (const name of names) await this.push.unsubscribeTopik(name);
      return true;
    }
    const pushToken = this.push.getToken();
    if (!pushToken) return false;
    try {
      await firstValueFrom(this.push.unsubscribeWebTokenFromTopics(pushToken, names));
      return true;
    } catch (error) {
      console.error('Could not unsubscribe from results:', error);
      return false;
    }
  }

  private async dropPastDays(): Promise<void> {
    const today = dayOf(this.clock.now() - DAY_END_OFFSET);
    const days = [...this.subscribedTokens()];
    const past = days.filter(([day]) => day < today);
    if (!past.length) return;
    await this.store(new Map(days.filter(([day]) => day >= today)));
    await this.push.browserToken();
    for (const token of past.flatMap(([, tokens]) => [...tokens])) void this.unsubscribe([topicName(token)]);
  }

  /**
   * All tabs of a browser have the same push token, and so the same subscriptions. Read them again before each
   * change, so that those of another tab aren't lost.
   */
  private async reloadSubscriptions(): Promise<void> {
    this.subscribedTokens.set(parseTokens((await this.storage.get<string>(STORAGE_KEY)) ?? ''));
  }

  private async addSubscriptions(topics: readonly ResultTopic[]): Promise<void> {
    await this.reloadSubscriptions();
    const days = new Map(this.subscribedTokens());
    for (const { day, token } of topics) days.set(day, new Set(days.get(day)).add(token));
    await this.store(days);
  }

  private async store(days: TokensByDay): Promise<void> {
    this.subscribedTokens.set(days);
    await this.storage
      .set(STORAGE_KEY, serializeTokens(days))
      .catch((error) => console.warn('Could not store the subscribed results:', error));
  }

  private async changeWholeTicket(change: () => Promise<void>): Promise<void> {
    this.isWholeTicketPending = true;
    await change().finally(() => (this.isWholeTicketPending = false));
  }
}

const namesOf = (topics: readonly ResultTopic[]) => [...new Set(topics.map(({ token }) => topicName(token)))];
