import { TestBed } from '@angular/core/testing';
import { Component } from '@angular/core';
import { Router, provideRouter } from '@angular/router';
import { TranslateService } from '@ngx-translate/core';
import { Subject } from 'rxjs';
import { expect, it } from 'vitest';
import { TranslationsService } from '../core/texts/translations-service';
import { MetaService } from './meta-service';

@Component({ template: '' })
class Page {}

it('updates title, description and canonical link when the texts load and after every navigation', async () => {
  const seoReady = new Subject<void>();
  const translations = { seoTagMap: {}, isSeoDataReady: () => seoReady };
  const page = { loadChildren: () => [{ path: '', component: Page }] };
  TestBed.configureTestingModule({
    providers: [
      provideRouter([
        { path: 'sr/home', ...page },
        { path: 'sr/search', ...page, data: { title: 'game-search' } },
      ]),
      { provide: TranslationsService, useValue: translations },
      { provide: TranslateService, useValue: { getCurrentLang: () => 'sr' } },
    ],
  });
  const canonical = () =>
    [...document.querySelectorAll<HTMLLinkElement>('link[rel="canonical"]')].map(({ href }) => href);
  document.title = 'Before';
  history.replaceState(null, '', '/mob/sr/home');
  TestBed.inject(MetaService).updateMetaTags();

  seoReady.next();
  expect(document.title).toBe('Before');
  expect(canonical()).toEqual([`${location.origin}/desk/sr/home`]);

  translations.seoTagMap = {
    'home.title': 'Betting',
    'home.meta.description': 'Odds',
    'game-search.title': 'Find a game',
    'title.sufix': ' | K',
  };
  seoReady.next();
  expect(document.title).toBe('Betting');

  await TestBed.inject(Router).navigateByUrl('/sr/search');
  expect(document.title).toBe('Find a game | K');
  expect(document.querySelector<HTMLMetaElement>('meta[name="description"]')!.content).toBe('Odds');
  expect(canonical()).toHaveLength(1);
});
