/*
 * Fetches the index page of the skin site, picks the style sheets whose names start with the
 * requested skin, and adds them to the document head. An update method builds the skin's name and
 * hands the request to `skins`; the constructor's subscription applies what comes back. The file
 * name is stored, so the next start can show the skin before the site has answered.
 * `currentFaceHashName` links these paths: it prevents a second load of the same file and lets a
 * fresh skin win over the stored one. Background and ticket themes are separate, stored choices
 * that are published to subscribers.
 */
import { HttpClient } from '@angular/common/http';
import { DOCUMENT, Service, inject } from '@angular/core';
import { BehaviorSubject, type Observable, ReplaySubject, distinctUntilChanged, map } from 'rxjs';
import { REQUEST_TIMEOUT } from '../session/response-of';
import { LatestResponse } from '../session/latest-response';
import { Storage } from '../session/storage';
import { AppSettings } from '../settings/app-settings';
import { ParameterUtils } from '../settings/parameter-utils';
import { FAVICONS } from './favicons';
import { skinStylesheets } from './skin-index';

export type TicketTheme = 'light-ticket' | 'dark-ticket';

const BACKGROUND_KEY = 'bckg-theme';
const TICKET_KEY = 'ticket-theme';
/** CSS class of the skins' style sheets. */
const SKIN_CLASS = 'operator-skin';

/** Loads the operator's skins from the skin site and stores the user's choice of themes. */
@Service()
export class FaceService {
  backgroundTheme: string | null = null;

  private readonly http = inject(HttpClient);
  private readonly document = inject(DOCUMENT);
  private readonly storage = inject(Storage);
  private readonly parameters = inject(ParameterUtils);
  private readonly faceUrl = this.parameters.getIcParameterValue('vudo2FaceUrl');
  /**
   * The client is the part of the primary skin's name before the first dash: "kor-light" gives
   * "kor". It selects the folder of the favicons.
   */
  private readonly client = this.parameters.getIcParameterValue('vudo2FacePrimary')?.split('-')[0] ?? '';
  /**
   * Each application keeps its own skin, for example under `MOBILE_css-theme`.
   */
  private readonly cssKey = `${inject(AppSettings).application}_css-theme`;

  private readonly ready = new BehaviorSubject(false);
  /**
   * Has no initial value, so subscribers hear nothing until the stored theme has been read or a
   * new one is set.
   */
  private readonly background = new ReplaySubject<string | null>(1);
  private readonly ticket = new BehaviorSubject<TicketTheme>('light-ticket');
  /**
   * The name travels with the page, so a response is applied under the skin it was requested for,
   * even if `secondaryFace` has changed since.
   */
  private readonly skins = new LatestResponse<readonly [name: string, index: string]>('the skin');
  /**
   * The last choice of skin, which `updateMobileFaceToBig` reuses when only the size changes.
   */
  private secondaryFace = false;
  /**
   * File name of the sheet added last, whether loaded or still loading; `null` if there was none
   * or it failed.
   */
  private currentFaceHashName: string | null = null;

  constructor() {
    void this.restoreSkin();
    this.skins.asObservable().subscribe(([name, index]) => void this.applySkin(name, index));
    void this.storage.get<string>(BACKGROUND_KEY).then((theme) => this.publishBackground(theme));
    if (this.parameters.isIcParameterOn('loadFaceLinkIcons')) this.addFavicons();
  }

  updateMobileFace(secondary: boolean): void {
    this.updateFace(secondary, '-mobile');
  }

  updateDeskFace(secondary: boolean): void {
    this.updateFace(secondary, '-desk');
  }

  updateMobileFaceToBig(big: boolean): void {
    this.updateFace(this.secondaryFace, big ? '-big-mobile' : '-mobile');
  }

  /**
   * This link has no skin class, so a skin that loads later doesn't remove it.
   */
  updateLocalFace(address: string): void {
    this.addLink('primaryface', address);
  }

  isReady(): Observable<boolean> {
    return this.ready.pipe(distinctUntilChanged());
  }

  getBackgroundThemeFavSubject(): Observable<string | null> {
    return this.background.asObservable();
  }

  async addOrRemoveBackgroundThemeFavorite(value: string | null): Promise<void> {
    this.publishBackground(value);
    await this.storage.set(BACKGROUND_KEY, value);
  }

  getBackgroundTicketSubject(): Observable<TicketTheme> {
    return this.ticket.asObservable();
  }

  /**
   * Without a stored theme, the current one is stored. The next `updateTicketTheme` then switches
   * to dark instead of selecting light.
   */
  async initTicketBackgroundTheme(): Promise<void> {
    const stored = await this.storage.get<TicketTheme>(TICKET_KEY);
    if (stored) this.ticket.next(stored);
    else await this.storage.set(TICKET_KEY, this.ticket.value);
  }

  async updateTicketTheme(): Promise<void> {
    // The stored value decides, not the published one: anything but a stored light theme,
    // including none, leads to light.
    const stored = await this.storage.get<TicketTheme>(TICKET_KEY);
    const theme = stored === 'light-ticket' ? 'dark-ticket' : 'light-ticket';
    this.ticket.next(theme);
    await this.storage.set(TICKET_KEY, theme);
  }

  private updateFace(secondary: boolean, suffix: string): void {
    this.secondaryFace = secondary;
    const face = this.parameters.getIcParameterValue(secondary ? 'vudo2FaceSecondary' : 'vudo2FacePrimary');
    const index = this.http.get(`${this.faceUrl}/index.html`, {
      responseType: 'text',
      timeout: REQUEST_TIMEOUT,
    });
    this.skins.poll(index.pipe(map((page) => [`${face}${suffix}`, page])));
  }

  private async applySkin(name: string, index: string): Promise<void> {
    for (const fileName of skinStylesheets(index, name)) {
      this.addStylesheetToHtml(fileName, name);
      // A failed write is only logged, since the sheet is already in the page; the next start then
      // can't use its name.
      await this.storage
        .set(this.cssKey, fileName)
        .catch((error) => console.warn('Could not store the name of the skin stylesheet:', error));
    }
  }

  /** Removes the earlier style sheets only when the new one has loaded, so that the page is never unstyled. */
  private addStylesheetToHtml(fileName: string, id: string): void {
    // The same file is neither loaded twice nor added twice, even while its first load is still
    // running.
    if (fileName === this.currentFaceHashName) return;
    this.currentFaceHashName = fileName;
    const link = this.addLink(id, `${this.faceUrl}/${fileName}`);
    link.className = SKIN_CLASS;
    link.addEventListener('load', () => {
      const sheets = [...this.document.getElementsByClassName(SKIN_CLASS)];
      // Only sheets before this one are removed. A newer one behind it may still be loading and
      // will remove this one in its turn.
      sheets.slice(0, sheets.indexOf(link)).forEach((earlier) => earlier.remove());
    });
    link.addEventListener('error', () => {
      link.remove();
      // A newer sheet may have taken over while this one was loading; its name must then stay.
      // Clearing the name allows another attempt at the failed file.
      if (this.currentFaceHashName === fileName) this.currentFaceHashName = null;
    });
  }

  private addLink(id: string, href: string): HTMLLinkElement {
    const link = this.document.createElement('link');
    Object.assign(link, { id, type: 'text/css', charset: 'utf-8', rel: 'stylesheet', href });
    link.addEventListener('load', () => this.ready.next(true));
    this.document.head.append(link);
    return link;
  }

  /** Applies the stored skin, unless a newer one has been applied in the meantime. */
  private async restoreSkin(): Promise<void> {
    const fileName = await this.storage.get<string>(this.cssKey);
    // Reading the storage takes time, so an update may have set a skin first. The id is the name
    // up to the first dot: "kor-light-mobile.0.css" gives "kor-light-mobile".
    if (fileName && !this.currentFaceHashName) this.addStylesheetToHtml(fileName, fileName.split('.')[0]!);
  }

  private publishBackground(theme: string | null): void {
    this.backgroundTheme = theme;
    this.background.next(theme);
  }

  private addFavicons(): void {
    for (const [rel, type, sizes, file] of FAVICONS) {
      const link = this.document.createElement('link');
      link.rel = rel;
      if (type) link.type = type;
      if (sizes) link.setAttribute('sizes', sizes);
      link.href = `${this.faceUrl}/assets/icon/${this.client}/favicon/${file}`;
      this.document.head.append(link);
    }
  }
}
