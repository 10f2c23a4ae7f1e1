import { existsSync } from 'node:fs';
import { basename, dirname, join, resolve, sep } from 'node:path';

/**
 * Imports run one way: core ← the subjects ← startup, and services ← screens. A screen lives in a
 * folder that carries its name; whoever is no screen fetches it with `import()` when it is needed.
 */
export const importDirection = {
  meta: {
    type: 'problem',
    schema: [],
    messages: {
      core: 'Core code imports core code only; declare an abstract service and let startup/ bind it.',
      startup: 'Nothing imports startup/; declare an abstract service and let startup/ bind it.',
      screen: 'A service or handler fetches a screen with import(), so that nobody loads it unasked.',
    },
  },
  create(context) {
    const app = join(context.cwd, 'src', 'app') + sep;
    const file = context.filename;
    if (!file.startsWith(app) || file.endsWith('.spec.ts')) return {};
    const subject = file.slice(app.length).split(sep)[0];

    const check = (node) => {
      const source = node.source?.value;
      if (!source?.startsWith('.') || node.importKind === 'type') return;
      const target = resolve(dirname(file), source);
      const targetSubject = target.slice(app.length).split(sep)[0];
      if (subject === 'core' && targetSubject !== 'core') context.report({ node, messageId: 'core' });
      else if (subject !== 'startup' && targetSubject === 'startup')
        context.report({ node, messageId: 'startup' });
      else if (subject !== 'startup' && isScreenFolder(dirname(target)) && !isScreenFolder(dirname(file))) {
        context.report({ node, messageId: 'screen' });
      }
    };
    return { ImportDeclaration: check, ExportNamedDeclaration: check, ExportAllDeclaration: check };
  },
};

function isScreenFolder(folder) {
  return existsSync(join(folder, `${basename(folder)}.ts`));
}
