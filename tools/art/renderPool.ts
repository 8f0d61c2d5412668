import { type ChildProcess, fork } from 'node:child_process';
import { availableParallelism } from 'node:os';
import { fileURLToPath } from 'node:url';
import type { ResvgRenderOptions } from '@resvg/resvg-js';

export interface Drawn {
  readonly width: number;
  readonly height: number;
  /** PNG file, or four bytes for each pixel, with colours premultiplied by alpha. */
  readonly data: Uint8Array;
}

interface Job {
  readonly svg: string;
  readonly options: ResvgRenderOptions;
  readonly form: 'png' | 'pixels';
  readonly resolve: (drawn: Drawn) => void;
  readonly reject: (error: Error) => void;
}

type Reply = Drawn | { readonly failure: string };

const WORKER = fileURLToPath(new URL('./renderWorker.mjs', import.meta.url));
const MOST = Math.max(1, Math.min(4, availableParallelism() - 1));

const waiting: Job[] = [];
const idle: ChildProcess[] = [];
let hired = 0;

/**
 * Renders an SVG in one of several worker processes. Some drawings crash the renderer: then only this promise rejects.
 */
export function drawSvg(svg: string, options: ResvgRenderOptions, form: Job['form'] = 'png'): Promise<Drawn> {
  return new Promise((resolve, reject) => {
    waiting.push({ svg, options, form, resolve, reject });
    next();
  });
}

function next(): void {
  if (waiting.length === 0) return;
  const worker = idle.pop() ?? (hired < MOST ? hire() : null);
  if (worker) work(worker, waiting.shift()!);
}

function hire(): ChildProcess {
  hired++;
  const worker = fork(WORKER, {
    execArgv: [],
    serialization: 'advanced',
    stdio: ['ignore', 'ignore', 'ignore', 'ipc'],
  });
  worker.once('exit', () => {
    hired--;
    const at = idle.indexOf(worker);
    if (at >= 0) idle.splice(at, 1);
    next();
  });
  return worker;
}

/** A worker keeps this process alive only while it has a job. */
function work(worker: ChildProcess, { svg, options, form, resolve, reject }: Job): void {
  worker.ref();
  worker.channel?.ref();
  const onExit = (): void => reject(new Error('the renderer broke off'));
  worker.once('exit', onExit);
  worker.once('message', (reply: Reply) => {
    worker.off('exit', onExit);
    worker.unref();
    worker.channel?.unref();
    idle.push(worker);
    if ('data' in reply) resolve(reply);
    else reject(new Error(reply.failure));
    next();
  });
  worker.send({ svg, options, form });
}
