import type { LiveHeader } from '../live/live-records';

export type StreamProviderCode = 'BRS' | 'BRSV2' | 'IMG' | 'SIS' | 'FC' | 'IF' | 'SP';

export interface StreamConfiguration {
  readonly code: StreamProviderCode;
  readonly enabled: boolean;
  readonly priority: number;
}

/** What a match must have beside the provider's code in its stream source. */
const STREAM_IDS: Readonly<Record<StreamProviderCode, (header: LiveHeader) => unknown>> = {
  BRS: (header) => header.brMatchId,
  BRSV2: (header) => header.brMatchId,
  IMG: (header) => header.imgStreamId,
  SIS: (header) => header.externalId || header.sisCompetitionId,
  FC: (header) => header.feedConstructId,
  IF: (header) => header.inFrontStreamId,
  SP: (header) => header.statsPerformId,
};

/** "BRS;1$Y#IMG;2$N": providers with their priority and whether they are switched on. */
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

/** The first provider in use that carries the match. */
export function getStreamByPriority(
  header: LiveHeader,
  configurations: readonly StreamConfiguration[],
): StreamProviderCode | undefined {
  const source = header.streamSource ?? '';
  return configurations.find(({ code, enabled }) => {
    // Either interface of this provider serves both kinds of its streams.
    const mark = code === 'BRSV2' ? 'BRS' : code;
    return enabled && source.includes(mark) && STREAM_IDS[code](header);
  })?.code;
}

/** A match whose first provider is "SIS" is on air only while it runs. */
export function isOnAir(header: LiveHeader, configurations: readonly StreamConfiguration[]): boolean {
  const first = configurations.find(({ code }) => header.streamSource!.includes(code));
  return !(first?.code === 'SIS' && first.enabled) || header.liveStatus === 'RUNNING';
}
