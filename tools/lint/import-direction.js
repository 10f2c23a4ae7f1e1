import { existsSync, readFileSync } from 'node:fs';
import { basename, dirname, join, resolve, sep } from 'node:path';

/** The subjects in order. Each may import only from those before it. */
const SUBJECTS = [
  'core',
  'third-party',
  'analytics',
  'routing',
  'shared-ui',
  'offer-data',
  'toolbar',
  'account',
  'registration',
  'tickets',
  'casino',
  'payments',
  'offer-view',
  'chrome',
  'layouts',
  'prematch-screens',
  'live',
  'results',
  'startup',
  'bundles',
];

/**
 * Checks the direction of imports: services may import only from their own subject and those before it in the
 * list, and never a screen. A screen is a component in a folder of the same name. Other code loads it with
 * `import()` when it is needed, as part of a bundle. Screens may import from every subject except startup and
 * bundles.
 */
export const importDirection = {
  meta: {
    type: 'problem',
    schema: [],
    messages: {
      core: 'core/ may only import from core/. Declare an abstract service there, and provide it in startup/.',
      bundles: 'Load code of bundles/ with import(). Otherwise it becomes part of the first bundle.',
      startup: 'Nothing may import from startup/. Declare an abstract service, and provide it in startup/.',
      order:
        '{{own}}/ may not import from {{other}}/, which comes later in the order. Declare an abstract service, or move the shared code.',
      unknown: 'Add {{own}}/ to the order of subjects (tools/lint/import-direction.js).',
      screen: 'Services must load a screen with import(), so that it is only loaded when it is needed.',
    },
  },
  create(context) {
    const app = join(context.cwd, 'src', 'app') + sep;
    const file = context.filename;
    if (!file.startsWith(app) || file.endsWith('.spec.ts')) return {};
    const subjectOf = (path) => path.slice(app.length).split(sep)[0];
    const own = subjectOf(file);
    const isScreen = isScreenFolder(dirname(file));

    const faultOf = (target) => {
      const other = subjectOf(target);
      if (own === 'core' && other !== 'core') return 'core';
      if (own === 'bundles') return null;
      if (other === 'bundles') return 'bundles';
      if (own !== 'startup' && other === 'startup') return 'startup';
      if (isScreen || own === 'startup') return null;
      if (SUBJECTS.indexOf(other) > SUBJECTS.indexOf(own)) return 'order';
      return isScreenFolder(dirname(target)) ? 'screen' : null;
    };
    const check = (node) => {
      const source = node.source?.value;
      if (source?.startsWith('bundles/')) context.report({ node, messageId: 'bundles' });
      if (!source?.startsWith('.') || node.importKind === 'type') return;
      const target = resolve(dirname(file), source);
      const messageId = faultOf(target);
      if (messageId) context.report({ node, messageId, data: { own, other: subjectOf(target) } });
    };
    return {
      Program: (node) => {
        if (!SUBJECTS.includes(own)) context.report({ node, messageId: 'unknown', data: { own } });
      },
      ImportDeclaration: check,
      ExportNamedDeclaration: check,
      ExportAllDeclaration: check,
    };
  },
};

function isScreenFolder(folder) {
  const file = join(folder, `${basename(folder)}.ts`);
  return existsSync(file) && readFileSync(file, 'utf8').includes('@Component(');
}
