/*
 * Pins down how `fillCaption` turns a template and a line into text, with one table per dialect
 * and the same names throughout. The live table holds mainly templates whose text differs from the
 * pre-match one, so a change to shared formatting shows up mostly in the first table.
 */
import { describe, expect, it } from 'vitest';
import { LIVE_CAPTIONS, PREMATCH_CAPTIONS, fillCaption } from './caption-template';

const names = { home: 'Alpha', away: 'Beta', league: 'Cup' };

describe('Caption templates', () => {
  // An empty line ends the filling after the names, so `{total}` stays, while " " goes on and
  // empties it. `{+hcp}` keeps the text "1.50", but `{-hcp}` passes through a number and gives
  // "-1.5".
  it.each([
    ['$h to win', 'NULL', 'Alpha to win'],
    ['$a in the $l', 'NULL', 'Beta in the Cup'],
    ['{$competitor1} - {$competitor2}', 'NULL', 'Alpha - Beta'],
    ['$h or $h', 'NULL', 'Alpha or $h'],
    ['Total over {total}', 'total=2.5', 'Total over 2.5'],
    ['Total over {total}', '', 'Total over {total}'],
    ['Total over {total}', ' ', 'Total over '],
    ['Minute {from}-{to}', 'from=1,to=15', 'Minute 1-15'],
    ['{$event} by {%player}', 'event=Goal,player=Smith', 'Goal by Smith'],
    ['{!goalnr} goal', 'goalnr=3', '3. goal'],
    ['{:hcp}', 'hcp=1', '0:1'],
    ['{:hcp}', 'hcp=-2', '2:0'],
    ['{hcp:}', 'hcp=1', '1:0'],
    ['{hcp:}', 'hcp=-2', '0:2'],
    ['{:hcp}', 'hcp=draw', 'draw'],
    ['{+hcp}', 'hcp=1.5', '+1.5'],
    ['{+hcp}', 'hcp=1.50', '+1.50'],
    ['{+hcp}', 'hcp=-1.5', '-1.5'],
    ['{+hcp}', 'hcp=0', '0'],
    ['{+x}', 'x=abc', 'abc'],
    ['{-hcp}', 'hcp=1.5', '-1.5'],
    ['{-hcp}', 'hcp=-1.5', '+1.5'],
    ['{-hcp}', 'hcp=0', '0'],
    ['{-hcp}', 'hcp=1.50', '-1.5'],
    ['{(total+1)}', 'total=2', '3'],
    ['{(total+1)}', 'total=2.5', '3.5'],
    ['{(total+0.1)}', 'total=0.2', '0.3'],
    ['{(total+1)}', 'x=1', '1'],
    ['{(total-1)}', 'total=2', '1'],
    ['Over %s', '2.5', 'Over 2.5'],
    ['Over %s', 'NULL', 'Over NULL'],
    ['Over (%s)', 'total=2.5', 'Over (total=2.5)'],
    ['{x}()', 'x=1', '1'],
    ['{x} kept} dropped', 'x=1', '1 kept'],
    ['', 'x=1', null],
  ])('pre-match "%s" with "%s" reads "%s"', (template, line, text) => {
    expect(fillCaption(template, line, names, PREMATCH_CAPTIONS)).toBe(text);
  });

  // Without scores, `{:hcp}` is looked up as a specifier named ":hcp", which the line lacks, so
  // the text is empty.
  it.each([
    ['{:hcp}', 'hcp=1', ''],
    ['{+x}', 'x=abc', '+abc'],
    ['{+x}', 'x=0', '0'],
    ['{+x}', 'y=1', ''],
    ['Over (%s)', 'total=2.5', 'Over '],
    ['Over %s', '2.5', 'Over 2.5'],
  ])('live "%s" with "%s" reads "%s"', (template, line, text) => {
    expect(fillCaption(template, line, names, LIVE_CAPTIONS)).toBe(text);
  });

  // `replace` would expand `$&` and `$'` in a replacement string, so the value has to come from a
  // function.
  it('inserts a name unchanged, even if it contains special characters', () => {
    expect(fillCaption('$h', null, { home: "$& O'$'Neill" }, PREMATCH_CAPTIONS)).toBe("$& O'$'Neill");
  });
});
