import { Service, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { BufferedSubject } from '../hubs/buffered-subject';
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
  /** Buffered, as a session can end during the startup, when nothing listens yet. */
  private readonly requests = new BufferedSubject<PushTopicRequest>();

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
    this.requests.next({ type: 'SUBSCRIBE', topic });
  }

  unsubscribe(): void {
    const topic = this.fcmTopik;
    if (!topic) return;
    this.storeTopic(null);
    this.requests.next({ type: 'UNSUBSCRIBE', topic });
  }

  getRequests(): Observable<PushTopicRequest> {
    return this.requests.asObservable();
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
