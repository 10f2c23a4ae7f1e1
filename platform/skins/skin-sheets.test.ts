import assert from 'node:assert/strict';
import { test } from 'node:test';
import { skinSheets } from './skin-sheets.ts';

for (const edition of ['korrs', 'korme', 'korba', 'kormk'] as const) {
  test(`the skin of ${edition} has a style sheet for each theme and view, and only sets variables`, () => {
    const sheets = [...skinSheets(edition)];
    const faces = sheets.map(([name]) => name.replace(/\.\w{8}\.css$/, ''));
    const themes = ['kor-light', 'kor-dark'];
    assert.deepEqual(
      faces,
      themes.flatMap((theme) => [`${theme}-desk`, `${theme}-mobile`, `${theme}-big-mobile`]),
    );
    for (const [name, sheet] of sheets) {
      const [theme] = /^kor-(light|dark)/.exec(name)!;
      assert.match(sheet, new RegExp(`^body\\.${theme} \\{( --qz-[a-z-]+: [^;{}]+;)+ \\}\\n$`));
    }
  });
}
