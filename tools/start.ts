import { must } from './run.ts';

await must('node', ['tools/build.ts']);
await must('node', ['platform/main.ts', ...process.argv.slice(2)]);
