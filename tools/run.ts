import { type ChildProcess, spawn } from 'node:child_process';
import { createServer } from 'node:net';

const BIN = new URL('../node_modules/.bin/', import.meta.url).pathname;

/** Runs the tools with the Node version that the project installs, whatever version the machine has. */
const ENVIRONMENT = { ...process.env, PATH: `${BIN}:${process.env['PATH']}`, NG_CLI_ANALYTICS: 'false' };

export function start(
  command: string,
  args: readonly string[],
  env: Record<string, string> = {},
): ChildProcess {
  return spawn(command, args, { stdio: 'inherit', env: { ...ENVIRONMENT, ...env } });
}

export function run(
  command: string,
  args: readonly string[],
  env: Record<string, string> = {},
): Promise<number> {
  const child = start(command, args, env);
  return new Promise((resolve, reject) => {
    child.on('error', reject);
    child.on('exit', (code) => resolve(code ?? 1));
  });
}

/** Runs a command, and exits if it fails. */
export async function runOrExit(
  command: string,
  args: readonly string[],
  env: Record<string, string> = {},
): Promise<void> {
  const code = await run(command, args, env);
  if (code !== 0) process.exit(code);
}

/** Returns the wanted port, or any free port if it is taken. */
export function freePort(wanted = 0): Promise<number> {
  return new Promise((resolve, reject) => {
    const probe = createServer();
    probe.on('error', (error) => (wanted ? freePort().then(resolve, reject) : reject(error)));
    probe.listen(wanted, () => {
      const { port } = probe.address() as { port: number };
      probe.close(() => resolve(port));
    });
  });
}
