/** Settings of the vendor's player. The keys and their order are those of the stand-alone page's query. */
export interface PlayerSettings {
  readonly userUuid: string;
  readonly enabledLmt: string;
  readonly enabledStats: string;
  readonly scriptUrl: string;
  readonly lang: string;
  readonly assetId: string;
  readonly fixtureId: string;
  readonly oauthAccessToken: string;
  readonly outletKey: string;
  readonly highlightsSupported: string;
}

export function playerElement(settings: PlayerSettings): HTMLScriptElement;
