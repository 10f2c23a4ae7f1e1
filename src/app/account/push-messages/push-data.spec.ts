import { describe, expect, it } from 'vitest';
import { marketingToast, pushLink, resultToast } from './push-data';

describe('push data', () => {
  it.each([
    ['https://korvan.example/a', undefined, { view: 'modal', address: 'https://korvan.example/a' }],
    ['https://korvan.example/a', 'browser', { view: 'browser', address: 'https://korvan.example/a' }],
    ['/sr/rezultati?day=1', 'app', { view: 'app', address: '/sr/rezultati?day=1' }],
    ['javascript:alert(1)', 'modal', null],
    ['/sr/rezultati', 'modal', null],
    ['//evil.example', 'app', null],
    ['/\\evil.example', 'app', null],
    ['https://evil.example', 'app', null],
    ['https://korvan.example/a', 'elsewhere', null],
    [undefined, 'app', null],
  ])('the link %s in the view %s opens %o', (link, view, opened) => {
    expect(pushLink({ link, view })).toEqual(opened);
  });

  it('highlights the score of the side that scored, and escapes the HTML of the message', () => {
    const data = { matchCode: '17', matchInfo: 'A <i>v</i> B', h: '2', a: '1', changeType: 'RESULT_HOME' };
    expect(resultToast(data)).toContain('<b>2</b> : 1');
    expect(resultToast(data)).toContain('A &lt;i&gt;v&lt;/i&gt; B');
    expect(resultToast({ ...data, endedPhase: 'HT' })).toContain('17\u00a0\u00a0\u00a0HT');
    expect(resultToast({ scoreType: 'CORNER', matchCode: '17', title: 'Corner', body: '5 : 3' })).toBe(
      '<small>17</small><br>Corner<br>5 : 3',
    );
  });

  it('reads the texts from `aps` on iOS', () => {
    const data = { title: 'a', body: 'b', aps: { alert: { title: 'c', body: 'd' } } };
    expect(marketingToast(data, false)).toBe('<small>a</small><br>b');
    expect(marketingToast(data, true)).toBe('<small>c</small><br>d');
  });
});
