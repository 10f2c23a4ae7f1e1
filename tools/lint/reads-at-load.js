/** What answers differently from one moment to the next, or from one device to another. */
const CHANGING = new Set([
  ...['window', 'document', 'location', 'history', 'navigator', 'screen', 'performance', 'crypto'],
  ...['localStorage', 'sessionStorage', 'matchMedia', 'visualViewport', 'devicePixelRatio'],
  ...['innerWidth', 'innerHeight', 'outerWidth', 'outerHeight', 'scrollX', 'scrollY'],
]);
const VALUES = [
  'VariableDeclarator',
  'PropertyDefinition',
  'StaticBlock',
  'Decorator',
  'ExportDefaultDeclaration',
];

/**
 * The build leaves out of the first download what only later pages use of a module, its constants too. They are
 * read when one of these pages opens: the address, the clock and the window may then say something else.
 */
export const readsAtLoad = {
  meta: {
    type: 'problem',
    schema: [],
    messages: { later: 'The built client may read this later than the start: read it where it is used.' },
  },
  create(context) {
    if (context.filename.endsWith('.spec.ts')) return {};
    return {
      'Program:exit'(program) {
        const { through, variables } = context.sourceCode.getScope(program);
        const references = [...through, ...variables.flatMap((variable) => variable.references)];
        for (const { identifier: node } of references) {
          if (isChanging(node) && isReadAtLoad(node)) context.report({ node, messageId: 'later' });
        }
      },
    };
  },
};

function isChanging({ name, parent }) {
  if (parent.type === 'TSTypeQuery' || parent.operator === 'typeof') return false;
  if (name === 'Date') return parent.property?.name === 'now' || parent.arguments?.length === 0;
  return CHANGING.has(name) || (name === 'Math' && parent.property?.name === 'random');
}

/** As a part of a value, and not only when a function is called. */
function isReadAtLoad(node) {
  let isValue = false;
  for (let inner = node, outer = node.parent; outer; inner = outer, outer = outer.parent) {
    const isCalledAtOnce = outer.parent?.type === 'CallExpression' && outer.parent.callee === outer;
    if (/Function/.test(outer.type) && !isCalledAtOnce) return false;
    if (outer.type === 'PropertyDefinition' && !outer.static && outer.value === inner) return false;
    isValue ||= VALUES.includes(outer.type);
  }
  return isValue;
}
