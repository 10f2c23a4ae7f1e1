import { expect, it } from 'vitest';
import { encryptCard } from './card-record';

const KEY = '0123456789abcdefghijklmnopqrstuv';
const CARD = {
  cardNumber: '9891 0012 3456 7890',
  member: 'Ana',
  expMonth: '05',
  expYear: '27',
  cvv2: ' 123 ',
};

/**
 * The expected texts were created by another library, from
 * {"cardName":"…","cardNumber":"9891001234567890","cvv2":"123","expYear":2027,"expMonth":5}.
 */
it.each([
  [
    16,
    'Ana Marić',
    'JYLNneKzMoVJzeOd6VPEBiHR9PlTBp1RazeJmFddJzoRjpcYjorNzzozTD5aVjlY15M00TVBZgNJgp/YBTb0AEI7sN4ZvMRN' +
      'qLpX6/Jxzjmtj5OsURIE6mrlLmrKFg6fRdrM/kfoTk56CxVEK8ZjwA==',
  ],
  [
    24,
    'Đorđe Đurić',
    'uIa78l4FKeLsD4zSJXR0Z5Geohv7l+q2MfptYyyrg/TzHNY23QxR9l+txg+683LBQrFGDEy9O2sgm1TflbaAy1GDMO2Vki4Z' +
      'O5NJszB/kXrA0XcLH+IJsXAVrLxFASc7LU80VlWd1Ynz1/NCQ62y1w==',
  ],
  [
    32,
    'Ana Mara',
    'fEH8xcRtLsmomihEllylHjXCe6RXIcWmXXpfN3XrWhkkUdi87ZSGLx4WuJPm5ve0PNbjBQZlF3++l4qtQ7DWaj7x+xV2Epp9' +
      'Y6VeFng1zceMmBx0IA49l+s6ZeJIP4FJzKGJcn0+JLNUCgiokKlCUw==',
  ],
])('encrypts a card with a key of %d bytes', async (size, member, message) => {
  const card = { ...CARD, member: ` ${member} ` };
  expect(await encryptCard(card, btoa(KEY.slice(0, size)))).toBe(message);
});

it.each(['', 'no key!', btoa('fifteen letters')])('rejects the invalid key "%s"', async (key) => {
  await expect(encryptCard(CARD, key)).rejects.toThrow();
});
