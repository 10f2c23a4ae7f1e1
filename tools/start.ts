import { runOrExit } from './run.ts';

await runOrExit('node', ['tools/build.ts']);
await runOrExit('node', ['platform/main.ts', ...process.argv.slice(2)]);
