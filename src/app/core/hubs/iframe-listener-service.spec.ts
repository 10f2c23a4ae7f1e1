import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { AppSettings } from '../settings/app-settings';
import { IframeListenerService } from './iframe-listener-service';

const sendMessage = (origin: string, data: unknown) =>
  window.dispatchEvent(new MessageEvent('message', { origin, data }));

it('accepts messages only from allowed origins and replays the last five to late subscribers', () => {
  const settings = TestBed.inject(AppSettings);
  settings.icParams = {};
  const frames = TestBed.inject(IframeListenerService);
  const received: unknown[] = [];
  frames.getIFrameObservable().subscribe(({ message }) => received.push(message));
  sendMessage('https://a.example', 'nobody is allowed yet');

  settings.icParams = { allowedMessageOrigins: 'https://a.example@https://b.example:8443' };
  sendMessage('https://a.example/', 'another origin');
  sendMessage('https://b.example', 'another port');
  sendMessage('', 'none');
  for (let i = 1; i <= 6; i++) sendMessage(i % 2 ? 'https://a.example' : 'https://b.example:8443', i);
  expect(received).toEqual([1, 2, 3, 4, 5, 6]);

  const buffered: unknown[] = [];
  frames.getBufferedIframeSubject().subscribe(({ message }) => buffered.push(message));
  expect(buffered).toEqual([2, 3, 4, 5, 6]);
});
