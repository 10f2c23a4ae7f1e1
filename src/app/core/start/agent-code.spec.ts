import { beforeEach, describe, expect, it } from 'vitest';
import { takeAgentCode } from './agent-code';

describe('takeAgentCode', () => {
  const take = (query: string) => takeAgentCode(new URLSearchParams(query), sessionStorage);

  beforeEach(() => sessionStorage.setItem('agent', 'A1'));

  it.each([
    ['agent=B 2', 'B 2'],
    ['', 'A1'],
    ['agent=B%0D%0AX-Evil: 1', null],
    ['agent=%D0%90', null],
    ['agent=', null],
  ])('for the query "%s", returns %s, also after a reload', (query, agent) => {
    expect(take(query)).toBe(agent);
    expect(take('')).toBe(agent);
  });
});
