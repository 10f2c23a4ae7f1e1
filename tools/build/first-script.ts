import { analyze } from 'eslint-scope';
import { type OutputChunk, type OutputOptions, rolldown } from 'rolldown';
import { parseSync } from 'rolldown/utils';

type Scripts = ReadonlyMap<string, string>;

/** The calls that describe a class: where nobody uses it, they go with it. */
const DESCRIPTIONS = ['Component', 'Directive', 'Injectable', 'Pipe', 'Service'];
/** Every outlet of the UI kit fetches the gesture that leads back, and none here turns it on. */
const UNUSED_GESTURE = /\(await import\([^()]*\)\)\.createSwipeBackGesture/;

/** A statement of a script, or one variable of a list. */
interface Piece {
  readonly text: string;
  /** The variables that it declares. */
  readonly names: string[];
  readonly uses: Set<Piece>;
  /** Those whose variables it gives new values. */
  readonly changes: Set<Piece>;
}

/**
 * The builder keeps modules whole: with what the start uses of one comes all that any later page uses of it.
 * Here the first script is cut into pieces, and those that the start can do without become a script that the
 * others import. Takes scripts by file name, with names in them as they were written, and gives shortened ones
 * under new file names, the first one first.
 */
export async function lightenFirst(scripts: Scripts, first: string): Promise<Scripts> {
  const whole = scripts.get(first)!.replace(UNUSED_GESTURE, '(()=>({enable(){},destroy(){}}))');
  const program = whole.slice(0, whole.lastIndexOf('export{'));
  const pieces = piecesOf(program);
  const needed = await neededAtStart(pieces);
  const start = joined(pieces.filter((piece) => needed.has(piece)));
  const rest = joined(pieces.filter((piece) => !needed.has(piece)));
  const modules = new Map([
    ...scripts,
    ['entry', `import'start'`],
    ['start', `${start.text}export${start.names}`],
    ['rest', `import${start.names}from'start';${rest.text}export${rest.names}`],
    [first, `import${start.names}from'start';import${rest.names}from'rest';${whole.slice(program.length)}`],
  ]);
  const chunks = await bundle(modules, 'entry', {
    minify: true,
    codeSplitting: { groups: [{ name: 'main', tags: ['$initial'] }] },
  });
  return new Map(chunks.map(({ fileName, code }) => [fileName, code]));
}

const joined = (pieces: readonly Piece[]) => ({
  text: pieces.map(({ text }) => text).join(''),
  names: `{${pieces.flatMap(({ names }) => names)}}`,
});

/** What does something by itself, and all that this leads to. */
async function neededAtStart(pieces: readonly Piece[]): Promise<ReadonlySet<Piece>> {
  const alone = new Map(pieces.map(({ text }, i) => [`piece-${i}`, text]));
  const entry = [...alone.keys()].map((name) => `import'${name}';`).join('');
  const [chunk] = await bundle(new Map([...alone, ['entry', entry]]), 'entry', {});
  const does = (_piece: Piece, i: number) => chunk!.modules[`piece-${i}`]?.renderedLength;
  const needed = new Set<Piece>();
  const need = (piece: Piece) => {
    if (needed.has(piece)) return;
    needed.add(piece);
    piece.uses.forEach(need);
  };
  pieces.filter(does).forEach(need);
  // Who imports a variable can read it, but not change it.
  const isBound = (piece: Piece) => !needed.has(piece) && [...piece.changes].some((one) => needed.has(one));
  for (let bound = pieces.filter(isBound); bound.length; bound = pieces.filter(isBound)) bound.forEach(need);
  return needed;
}

function piecesOf(program: string): readonly Piece[] {
  const tree = parseSync('script.js', program, { range: true }).program;
  const scopes = analyze(tree as never, { ecmaVersion: 2022, sourceType: 'module' });
  const pieceAt = new Array<Piece>(program.length);
  const pieces = tree.body.flatMap((statement) => {
    const isList = statement.type === 'VariableDeclaration';
    return (isList ? statement.declarations : [statement]).map(({ start, end }) => {
      const text = `${isList ? statement.kind : ''} ${program.slice(start, end)};`;
      const piece: Piece = { text, names: [], uses: new Set(), changes: new Set() };
      pieceAt.fill(piece, start, end);
      return piece;
    });
  });
  for (const { name, defs, references } of scopes.globalScope!.childScopes[0]!.variables) {
    const home = pieceAt[defs[0]!.name.range![0]]!;
    home.names.push(name);
    for (const reference of references) {
      const user = pieceAt[reference.identifier.range![0]]!;
      if (user === home) continue;
      user.uses.add(home);
      if (reference.isWrite()) user.changes.add(home);
    }
  }
  return pieces;
}

async function bundle(scripts: Scripts, entry: string, options: OutputOptions): Promise<OutputChunk[]> {
  const build = await rolldown({
    input: { main: entry },
    preserveEntrySignatures: 'allow-extension',
    treeshake: {
      manualPureFunctions: ['InjectionToken', ...DESCRIPTIONS.map((kind) => `ɵɵdefine${kind}`)],
      propertyReadSideEffects: false,
      unknownGlobalSideEffects: false,
    },
    plugins: [
      {
        name: 'built-scripts',
        resolveId(source) {
          const name = source.replace('./', '');
          return scripts.has(name) ? name : { id: source, external: true };
        },
        load: (name) => ({ code: scripts.get(name)!, moduleSideEffects: !/^(main|rest)/.test(name) }),
      },
    ],
  });
  const { output } = await build.generate({
    entryFileNames: 'main-[hash].js',
    chunkFileNames: 'chunk-[hash].js',
    hashCharacters: 'base36',
    ...options,
  });
  await build.close();
  return output.filter((file) => file.type === 'chunk');
}
