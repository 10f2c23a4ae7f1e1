import { isHeaderValue } from '../session/header-value';

const KEY = 'agent';

/**
 * Returns the agent of this visit: from the page's query, or else the one stored for this tab. It is sent as a
 * header of every request, so a value that isn't allowed in a header is dropped.
 */
export function takeAgentCode(query: URLSearchParams, store: globalThis.Storage): string | null {
  const agent = query.get(KEY) ?? store.getItem(KEY);
  if (!isHeaderValue(agent)) {
    store.removeItem(KEY);
    return null;
  }
  store.setItem(KEY, agent);
  return agent;
}
