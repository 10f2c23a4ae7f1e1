import { existsSync } from 'node:fs';

/** The results of a benchmark. They are printed one per line as `name: value`. */
export type Figures = Readonly<Record<string, number | string>>;

/** `npm run bench -- NAME` runs the benchmark in `bench/NAME.ts`. */
const [name] = process.argv.slice(2);
const file = new URL(`./${name}.ts`, import.meta.url);
if (!name || !existsSync(file)) {
  console.error('Name a benchmark: npm run bench -- NAME (the README lists them)');
  process.exit(2);
}
const benchmark = (await import(file.href)) as { run(): Promise<Figures> };
for (const [figure, value] of Object.entries(await benchmark.run())) console.log(`${figure}: ${value}`);
