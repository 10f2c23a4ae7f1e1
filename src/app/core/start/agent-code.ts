import { isHeaderValue } from '../session/header-value';

const KEY = 'agent';

/**
 * The agent of this visit: from the page query, else the one of this tab. It goes out as a header of
 * every request, so a value that no header may hold counts as none and is forgotten.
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
