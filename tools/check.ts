import { run } from './run.ts';

/** Everything that can be said of the code without running it; all of it is said, then the result. */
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
