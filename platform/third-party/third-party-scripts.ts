import type { ThirdPartyInterface } from './record-calls.ts';

/** Scripts of third-party services by path, and how the client passes data to each. */
export const THIRD_PARTY_SCRIPTS: Readonly<Record<string, ThirdPartyInterface>> = {
  '/tag-manager/gtm.js': { lists: ['dataLayer'] },
  '/tag-manager/gtag/js': { lists: ['dataLayer'] },
  '/facebook/en_US/fbevents.js': { commands: ['fbq'] },
  '/twitter/uwt.js': { commands: ['twq'] },
  '/twitter/oct.js': { objects: ['twttr'] },
  '/affiliates/tracker.js': { objects: ['PostAffTracker'] },
  '/zoom-analytics/:id/widget.js': { lists: ['_zaq'] },
  '/click-dimension/oktrk.js': { commands: ['_oktrk'] },
  '/sportradar/dist/tag-manager.js': { lists: ['srtmCommands'] },
  '/truconversion/ti-js/:id.js': { lists: ['_tip'] },
  '/eskimi/assets/js/e/gtr.min.js': { commands: ['esk'] },
  '/instana/eum.min.js': { commands: ['ineum'] },
  '/chat/widget.js': { commands: ['liveChat'] },
  '/crm/crm.js': {
    objects: ['FastTrackLoader', 'FasttrackCrm'],
    reads: ['sid', 'fasttrackbrand', 'fasttrack'],
  },
  '/ocamba/sdk/ht.js': { commands: ['Hood'] },
  '/casino/frame.js': {},
  '/casino/virtual-sports.js': { objects: ['widgetAdapter'] },
};

/** Tracking pixels: images whose URL passes data to a third-party service. */
export const TRACKING_PIXELS = [
  '/facebook/tr',
  '/twitter/i/adsct',
  '/midas/MidasPixel/IndexAsync/:id/',
  '/traffic-junky/tj_ads_pt',
] as const;
