import type { LiveHeader } from '../live/live-records';

export type StreamProviderCode = 'BRS' | 'BRSV2' | 'IMG' | 'SIS' | 'FC' | 'IF' | 'SP';

export interface StreamConfiguration {
  readonly code: StreamProviderCode;
  readonly enabled: boolean;
  readonly priority: number;
}

/** The id that a match needs at each provider, besides the provider's code in its `streamSource`. */
const STREAM_IDS: Readonly<Record<StreamProviderCode, (header: LiveHeader) => unknown>> = {
  BRS: (header) => header.brMatchId,
  BRSV2: (header) => header.brMatchId,
  IMG: (header) => header.imgStreamId,
  SIS: (header) => header.externalId || header.sisCompetitionId,
  FC: (header) => header.feedConstructId,
  IF: (header) => header.inFrontStreamId,
  SP: (header) => header.statsPerformId,
};

/** Parses the providers with their priority and whether they are enabled: "BRS;1$Y#IMG;2$N". */
export function parseStreamPriority(text: string | null | undefined): StreamConfiguration[] {
  const configurations = (text ?? '').split('#').flatMap((item) => {
    const [code, priority, mark] = item.split(/[;$]/);
    if (!code || !(code in STREAM_IDS)) return [];
    return {
      code: code as StreamProviderCode,
      enabled: mark === 'Y',
      priority: parseInt(priority ?? '', 10),
    };
  });
  return configurations.sort((a, b) => a.priority - b.priority);
}

/** Returns the first enabled provider that streams the match. */
export function getStreamByPriority(
  header: LiveHeader,
  configurations: readonly StreamConfiguration[],
): StreamProviderCode | undefined {
  const source = header.streamSource ?? '';
  return configurations.find(({ code, enabled }) => {
    // "BRS" and "BRSV2" are two APIs of one provider. Each can play the streams of both.
    const mark = code === 'BRSV2' ? 'BRS' : code;
    return enabled && source.includes(mark) && STREAM_IDS[code](header);
  })?.code;
}

/** A match whose first provider is "SIS" can be watched only while it is running. */
export function isOnAir(header: LiveHeader, configurations: readonly StreamConfiguration[]): boolean {
  const first = configurations.find(({ code }) => header.streamSource!.includes(code));
  return !(first?.code === 'SIS' && first.enabled) || header.liveStatus === 'RUNNING';
}
