import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { AppSettings } from '../settings/app-settings';
import { IframeListenerService } from './iframe-listener-service';

const say = (origin: string, data: unknown) =>
  window.dispatchEvent(new MessageEvent('message', { origin, data }));

it('accepts messages only from allowed origins and replays the last five to late subscribers', () => {
  const settings = TestBed.inject(AppSettings);
  settings.icParams = {};
  const frames = TestBed.inject(IframeListenerService);
  const heard: unknown[] = [];
  frames.getIFrameObservable().subscribe(({ message }) => heard.push(message));
  say('https://a.example', 'nobody is allowed yet');

  settings.icParams = { allowedMessageOrigins: 'https://a.example@https://b.example:8443' };
  say('https://a.example/', 'another origin');
  say('https://b.example', 'another port');
  say('', 'none');
  for (let i = 1; i <= 6; i++) say(i % 2 ? 'https://a.example' : 'https://b.example:8443', i);
  expect(heard).toEqual([1, 2, 3, 4, 5, 6]);

  const kept: unknown[] = [];
  frames.getBufferedIframeSubject().subscribe(({ message }) => kept.push(message));
  expect(kept).toEqual([2, 3, 4, 5, 6]);
});
