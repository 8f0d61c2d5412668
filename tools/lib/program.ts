import { spawn } from 'node:child_process';
import { join } from 'node:path';

export interface Run {
  ok: boolean;
  output: string;
}

/** Runs the program of an installed package. */
export const program = (path: string, ...args: string[]): Promise<Run> => programWith({}, path, ...args);

/** The same with more in its environment. */
export function programWith(env: NodeJS.ProcessEnv, path: string, ...args: string[]): Promise<Run> {
  return new Promise((resolve, reject) => {
    const child = spawn(process.execPath, [join('node_modules', path), ...args], { env: { ...process.env, ...env } });
    let output = '';
    const add = (data: Buffer): void => {
      output += data;
    };
    child.stdout.on('data', add);
    child.stderr.on('data', add);
    child.on('error', reject);
    child.on('close', (code) => resolve({ ok: code === 0, output }));
  });
}

export const BIOME = '@biomejs/biome/bin/biome';
