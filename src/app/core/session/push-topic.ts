import { Service, inject } from '@angular/core';
import { type Observable, Subject, defer, from, merge } from 'rxjs';
import { UserInfoService } from '../user/user-info-service';
import type { PushTopicRequest } from './login-records';
import { Storage } from './storage';

const STORAGE_KEY = 'push-topic';

/**
 * The push topic that this device is subscribed to: the one of the current user. It is stored on the device,
 * which receives a user's messages until it unsubscribes, however and whenever the session has ended.
 */
@Service()
export class PushTopic {
  fcmTopik: string | null = null;

  private readonly storage = inject(Storage);
  private readonly requests = new Subject<PushTopicRequest>();
  /** Requests without a listener. A session can end during the startup, when there is none yet. */
  private readonly pendingRequests: PushTopicRequest[] = [];

  constructor() {
    const users = inject(UserInfoService).iUserInfoData;
    void this.storage.get<string>(STORAGE_KEY).then((topic) => {
      this.fcmTopik = topic;
      // Not every session begins with a login in this tab.
      users.subscribe((user) => {
        if (user && topicOf(user.uuid) !== this.fcmTopik) this.subscribeUser(user.uuid);
      });
    });
  }

  subscribeUser(userUuid: string): void {
    const topic = topicOf(userUuid);
    if (topic !== this.fcmTopik) this.unsubscribe();
    this.storeTopic(topic);
    this.request({ type: 'SUBSCRIBE', topic });
  }

  unsubscribe(): void {
    const topic = this.fcmTopik;
    if (!topic) return;
    this.storeTopic(null);
    this.request({ type: 'UNSUBSCRIBE', topic });
  }

  /** Replays earlier requests that had no listener, so each request reaches at least one. */
  getRequests(): Observable<PushTopicRequest> {
    return defer(() => merge(from(this.pendingRequests.splice(0)), this.requests));
  }

  private request(request: PushTopicRequest): void {
    if (this.requests.observed) this.requests.next(request);
    else this.pendingRequests.push(request);
  }

  private storeTopic(topic: string | null): void {
    this.fcmTopik = topic;
    this.storage
      .set(STORAGE_KEY, topic)
      .catch((error) => console.warn('Could not store the push topic:', error));
  }
}

function topicOf(userUuid: string): string {
  return `user_${userUuid}`;
}
