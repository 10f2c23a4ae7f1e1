import { run } from './run.ts';

/** All checks that don't run the code. A failed check does not stop the others. */
const checks: readonly (readonly [string, string, readonly string[]])[] = [
  ['Formatting', 'prettier', ['--check', '--log-level=warn', '.']],
  ['Types of the client', 'ngc', ['-p', 'tsconfig.app.json', '--noEmit']],
  ['Types of its tests', 'tsc', ['-p', 'tsconfig.spec.json', '--noEmit']],
  ['Types of platform and tools', 'tsc', ['-p', 'tsconfig.node.json']],
  ['Lint', 'eslint', ['--max-warnings=0', '.']],
  ['Icons', 'node', ['tools/icons.ts', '--check']],
  ['Texts', 'node', ['tools/check-texts.ts']],
];

const failed: string[] = [];
for (const [name, command, args] of checks) {
  console.log(`\n${name}`);
  if ((await run(command, args)) !== 0) failed.push(name);
}
console.log(failed.length ? `\nFailed: ${failed.join(', ')}` : '\nAll checks passed');
process.exitCode = failed.length ? 1 : 0;
