import { expect, it } from 'vitest';
import { getContinuableSession } from './video-identification';

it.each([
  ['OK', 'PENDING', 'Go on', { message: 'Go on', url: '/v' }],
  ['OK', 'PENDING', null, {}],
  ['OK', 'CREATED', 'Welcome', { url: '/v' }],
  ['OK', 'COMPLETED', 'Done', {}],
  ['ERROR', 'CREATED', 'No', {}],
] as const)(
  'for the response %s, the session status %s and the message "%s", returns %j',
  (answer, status, message, open) => {
    expect(
      getContinuableSession({ vudoResponseStatus: answer, message, data: { status, url: '/v' } }),
    ).toEqual(open);
  },
);
