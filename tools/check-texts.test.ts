import assert from 'node:assert/strict';
import { spawnSync } from 'node:child_process';
import { mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { after, test } from 'node:test';

mkdirSync('dist', { recursive: true });
const folder = mkdtempSync('dist/check-texts-');
after(() => rmSync(folder, { recursive: true }));

const PAGE = `
import { Component, inject } from '@angular/core';
import { TranslatePipe, TranslateService, _ } from '@ngx-translate/core';

type Colour = 'red' | 'green';

@Component({
  selector: 'qz-page',
  imports: [TranslatePipe],
  template: \`
    <h1 [title]="'page.title' | translate">{{ 'colour.' + colour | translate }}</h1>
    @for (name of names; track name) {
      <!-- texts: name.* -->
      <p
        class="name"
        [title]="'name.' + name | translate"
      ></p>
    }
  \`,
})
export class Page {
  readonly colour: Colour = 'red';
  readonly names: string[] = [];
  readonly marked = _('page.marked');
  private readonly lookup = inject(TranslateService);

  text(late: boolean, currency: string): string[] {
    return [
      this.lookup.instant(late ? 'page.late' : 'page.soon', { minutes: 5 }),
      // texts: currency.*
      this.lookup.instant(\`currency.\${currency}\`),
    ];
  }
}
`;

const TEXTS: Record<string, string> = {
  'colour.green': 'green',
  'colour.red': 'red',
  'currency.EUR': '€',
  'name.Ana': 'Ana',
  'page.late': '{{minutes}} minutes late',
  'page.marked': 'marked',
  'page.soon': 'in {{ minutes }} minutes',
  'page.title': 'Page',
};

function without(...keys: string[]): Record<string, string> {
  return Object.fromEntries(Object.entries(TEXTS).filter(([key]) => !keys.includes(key)));
}

function check(languages: Record<string, Record<string, string> | string>, page = PAGE, ...more: string[]) {
  rmSync(join(folder, 'languages'), { recursive: true, force: true });
  mkdirSync(join(folder, 'languages'));
  const write = (name: string, content: unknown) =>
    writeFileSync(
      join(folder, name),
      typeof content === 'string' ? content : JSON.stringify(content, null, 2),
    );
  write('page.ts', page);
  write('tsconfig.json', { extends: '../../tsconfig.json', files: ['page.ts'] });
  Object.entries(languages).forEach(([name, texts]) => write(`languages/${name}.json`, texts));

  const options = ['--project', join(folder, 'tsconfig.json'), '--languages', join(folder, 'languages')];
  const { status, stderr } = spawnSync(process.execPath, ['tools/check-texts.ts', ...options, ...more], {
    encoding: 'utf8',
  });
  return { status, faults: stderr.trim().split('\n') };
}

test('passes if every language has every text', () => {
  assert.deepEqual(check({ en: TEXTS, sr: TEXTS }), { status: 0, faults: [''] });
});

test('reports each key that the client uses but no language has', () => {
  const texts = without('colour.green', 'currency.EUR', 'name.Ana', 'page.marked', 'page.soon', 'page.title');
  const { status, faults } = check({ en: texts });
  assert.equal(status, 1);
  assert.deepEqual(faults.map((fault) => /:(\d+) .*"(.*)"$/.exec(fault)?.slice(1)).sort(), [
    ['11', 'colour.green'],
    ['11', 'page.title'],
    ['16', 'name.*'],
    ['24', 'page.marked'],
    ['29', 'page.soon'],
    ['31', 'currency.*'],
  ]);
});

test('requires a "texts:" comment where any string could be the key', () => {
  const { status, faults } = check(
    { en: TEXTS },
    PAGE.replace('// texts: currency.*', '').replace('<!-- texts: name.* -->', ''),
  );
  assert.equal(status, 1);
  assert.deepEqual(faults.map((fault) => /page.ts:(\d+)  any text/.exec(fault)?.[1]).sort(), ['16', '31']);
});

test('reports differences between the languages', () => {
  const sr = { ...without('page.late'), 'page.soon': 'za {{minuta}} minuta', a: 'in any place' };
  const { status, faults } = check({ en: { a: 'first', ...TEXTS }, sr });
  assert.equal(status, 1);
  assert.deepEqual(faults, [
    'sr.json lacks "page.late"',
    '"page.soon" takes {{minuta}} in sr.json, {{minutes}} in en.json',
  ]);
});

test('sorts a merged file, and reports a key that has two different texts', () => {
  const lines = JSON.stringify(TEXTS, null, 2).split('\n').slice(1, -1);
  const merged = ['{', lines.at(-1), lines[0], ...lines, '}'].join('\n');
  assert.equal(check({ en: TEXTS, sr: merged }, PAGE, '--sort').status, 0);
  assert.deepEqual(JSON.parse(readFileSync(join(folder, 'languages/sr.json'), 'utf8')), TEXTS);

  const twoTexts = merged.replace('"Page"', '"Site"');
  assert.deepEqual(check({ en: TEXTS, sr: twoTexts }, PAGE, '--sort').faults, [
    'sr.json has "page.title" twice',
  ]);
});
