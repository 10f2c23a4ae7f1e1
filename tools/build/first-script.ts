import { analyze } from 'eslint-scope';
import { type OutputChunk, type OutputOptions, RolldownMagicString, rolldown } from 'rolldown';
import { parseSync } from 'rolldown/utils';

/** A script as the builder wrote it, with its source map where the build has them. */
export interface Script {
  readonly code: string;
  readonly map?: string;
}

type Scripts = ReadonlyMap<string, Script>;

/** The calls that describe a class: where nobody uses it, they go with it. */
const DESCRIPTIONS = ['Component', 'Directive', 'Injectable', 'Pipe', 'Service'];
/** What the UI kit has ready for others, and what stands in its place here. */
const UNUSED = [
  // Every outlet fetches the gesture that leads back, and none turns it on.
  [/\(await import\([^()]*\)\)\.createSwipeBackGesture/, '(()=>({enable(){},destroy(){}}))'],
  // Every element looks whether a server has drawn it: the condition of some 200 lines.
  [/(?<=(\w+)=\w+\.getAttribute\([\w$]+\),)\1(?=\)\{if\(1&)/, '0'],
] as const;

/** A statement of a script, or one variable of a list. */
interface Piece {
  readonly start: number;
  readonly end: number;
  /** Makes a variable of a list a statement of its own. */
  readonly keyword: string;
  /** The variables that it declares. */
  readonly names: string[];
  readonly uses: Set<Piece>;
  /** Those whose variables it gives new values. */
  readonly changes: Set<Piece>;
}

/**
 * The builder keeps modules whole: with what the start uses of one comes all that any later page uses of it.
 * Here the first script is cut into pieces, and those that the start can do without become a script that the
 * others import. Takes scripts by file name, with names in them as they were written, and gives shortened ones,
 * the first one first.
 */
export async function lightenFirst(
  scripts: Scripts,
  first: string,
  output: OutputOptions,
): Promise<readonly OutputChunk[]> {
  const { code, map } = scripts.get(first)!;
  // As long as it was, so that the source map still fits.
  const whole = UNUSED.reduce(
    (text, [part, instead]) => text.replace(part, (found) => instead.padEnd(found.length)),
    code,
  );
  const exports = whole.lastIndexOf('export{');
  const pieces = piecesOf(whole.slice(0, exports));
  const needed = neededAtStart(pieces);
  const start = pieces.filter((piece) => needed.has(piece));
  const rest = pieces.filter((piece) => !needed.has(piece));

  const modules = new Map([
    ...scripts,
    ['entry', { code: `import'start'` }],
    ['start', { code: whole, map }],
    ['rest', { code: whole, map }],
    [
      first,
      { code: `import${namesOf(start)}from'start';import${namesOf(rest)}from'rest';${whole.slice(exports)}` },
    ],
  ]);
  const build = await rolldown({
    input: { main: 'entry' },
    preserveEntrySignatures: 'allow-extension',
    treeshake: {
      manualPureFunctions: DESCRIPTIONS.map((kind) => `ɵɵdefine${kind}`),
      propertyReadSideEffects: false,
      unknownGlobalSideEffects: false,
    },
    plugins: [
      {
        name: 'built-scripts',
        resolveId(source) {
          const name = source.replace('./', '');
          return modules.has(name) ? name : { id: source, external: true };
        },
        load: (name) => ({ ...modules.get(name)!, moduleSideEffects: !/^(main|rest)/.test(name) }),
        transform(text, name) {
          if (name === 'start') return { code: only(text, start) };
          if (name === 'rest')
            return { code: only(text, rest).prepend(`import${namesOf(start)}from'start';`) };
          return null;
        },
      },
    ],
  });
  const { output: files } = await build.generate({
    minify: true,
    codeSplitting: { groups: [{ name: 'main', tags: ['$initial'] }] },
    ...output,
  });
  await build.close();
  return files.filter((file) => file.type === 'chunk');
}

const namesOf = (pieces: readonly Piece[]) => `{${pieces.flatMap(({ names }) => names)}}`;

/** The script with these pieces alone, which others can import. */
function only(script: string, pieces: readonly Piece[]): RolldownMagicString {
  const text = new RolldownMagicString(script);
  let end = 0;
  for (const piece of pieces) {
    text.remove(end, piece.start).prependRight(piece.start, `;${piece.keyword}`);
    end = piece.end;
  }
  return text.remove(end, script.length).append(`;export${namesOf(pieces)}`);
}

/** What the statements of the script lead to. Making a variable does nothing that others would miss. */
function neededAtStart(pieces: readonly Piece[]): ReadonlySet<Piece> {
  const needed = new Set<Piece>();
  const need = (piece: Piece) => {
    if (needed.has(piece)) return;
    needed.add(piece);
    piece.uses.forEach(need);
  };
  pieces.filter(({ names }) => !names.length).forEach(need);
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
    const keyword = isList ? `${statement.kind} ` : '';
    return (isList ? statement.declarations : [statement]).map(({ start, end }) => {
      const piece: Piece = { start, end, keyword, names: [], uses: new Set(), changes: new Set() };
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
