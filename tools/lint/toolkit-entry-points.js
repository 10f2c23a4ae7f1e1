const TOOLKIT = '@ionic/angular';
const ENTRY_POINTS = { provideIonicAngular: 'provide', IonRouterLinkWithHref: 'ion-router-link' };

/**
 * Requires each Ionic component to be imported from its own entry point. The bundler can't split the shared
 * entry point, so the first download would contain every component that any page uses.
 */
export const toolkitEntryPoints = {
  meta: {
    type: 'problem',
    fixable: 'code',
    schema: [],
    messages: { own: `Import each component from its own entry point, such as ${TOOLKIT}/ion-content.` },
  },
  create(context) {
    return {
      ImportDeclaration(node) {
        if (node.source.value !== TOOLKIT || node.importKind === 'type') return;
        const text = (specifier) => context.sourceCode.getText(specifier);
        const types = node.specifiers.filter(({ importKind }) => importKind === 'type');
        const specifiers = node.specifiers.filter(({ importKind }) => importKind !== 'type');
        const imports = specifiers.map(
          (specifier) => `import { ${text(specifier)} } from '${entryPoint(specifier)}';`,
        );
        if (types.length) {
          const names = types.map((type) => text(type).replace(/^type /, ''));
          imports.unshift(`import type { ${names.join(', ')} } from '${TOOLKIT}';`);
        }
        context.report({
          node,
          messageId: 'own',
          fix: (fixer) => fixer.replaceText(node, imports.join('\n')),
        });
      },
    };
  },
};

function entryPoint({ imported: { name } }) {
  const entryPoint =
    ENTRY_POINTS[name] ?? name.replace(/(?!^)[A-Z]/g, (letter) => `-${letter}`).toLowerCase();
  return `${TOOLKIT}/${entryPoint}`;
}
