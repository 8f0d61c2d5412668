import { spawn } from 'node:child_process';
import { join } from 'node:path';
import type { ReportProgress } from './Progress';

export interface ProgramResult {
  ok: boolean;
  output: string;
}

/** Runs the program of an installed package. `path` is relative to node_modules/. */
export const runProgram = (path: string, ...args: string[]): Promise<ProgramResult> =>
  runProgramWith({}, path, ...args);

export interface ProgramOptions {
  /** Additional environment variables. */
  readonly env?: NodeJS.ProcessEnv;
  /** Called whenever the program reports its progress. */
  readonly tell?: ReportProgress;
}

/** Runs the program of an installed package with options. Waits until it ends, and collects its output. */
export function runProgramWith({ env, tell }: ProgramOptions, path: string, ...args: string[]): Promise<ProgramResult> {
  return new Promise((resolve, reject) => {
    const child = spawn(process.execPath, [join('node_modules', path), ...args], {
      env: { ...process.env, ...env },
      stdio: ['ignore', 'pipe', 'pipe', ...(tell ? (['ipc'] as const) : [])],
    });
    let output = '';
    const add = (data: Buffer): void => {
      output += data;
    };
    child.stdout!.on('data', add);
    child.stderr!.on('data', add);
    child.on('message', (share) => tell?.(...(share as Parameters<ReportProgress>)));
    child.on('error', reject);
    child.on('close', (code) => resolve({ ok: code === 0, output }));
  });
}

/** Path of Biome, which formats and lints code. Run it with `runProgram`. */
export const BIOME_PATH = '@biomejs/biome/bin/biome';
