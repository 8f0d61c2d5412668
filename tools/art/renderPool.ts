import { type ChildProcess, fork } from 'node:child_process';
import { availableParallelism } from 'node:os';
import { fileURLToPath } from 'node:url';
import type { ResvgRenderOptions } from '@resvg/resvg-js';

export interface RenderedSvg {
  readonly width: number;
  readonly height: number;
  /** PNG file. If `renderInWorker` was called with "pixels": four bytes for each pixel, premultiplied by alpha. */
  readonly data: Uint8Array;
}

interface Job {
  readonly svg: string;
  readonly options: ResvgRenderOptions;
  readonly form: 'png' | 'pixels';
  readonly resolve: (drawn: RenderedSvg) => void;
  readonly reject: (error: Error) => void;
}

type Reply = RenderedSvg | { readonly failure: string };

const WORKER = fileURLToPath(new URL('./renderWorker.mjs', import.meta.url));
const MAX_WORKERS = Math.max(1, Math.min(4, availableParallelism() - 1));

const pendingJobs: Job[] = [];
const idleWorkers: ChildProcess[] = [];
let workerCount = 0;

/** Renders an SVG in a worker process, so that a drawing that crashes the renderer doesn't end this process. */
export function renderInWorker(
  svg: string,
  options: ResvgRenderOptions,
  form: Job['form'] = 'png',
): Promise<RenderedSvg> {
  return new Promise((resolve, reject) => {
    pendingJobs.push({ svg, options, form, resolve, reject });
    startNextJob();
  });
}

function startNextJob(): void {
  if (pendingJobs.length === 0) return;
  const worker = idleWorkers.pop() ?? (workerCount < MAX_WORKERS ? startWorker() : null);
  if (worker) runJob(worker, pendingJobs.shift()!);
}

function startWorker(): ChildProcess {
  workerCount++;
  const worker = fork(WORKER, {
    execArgv: [],
    serialization: 'advanced',
    stdio: ['ignore', 'ignore', 'ignore', 'ipc'],
  });
  worker.once('exit', () => {
    workerCount--;
    const at = idleWorkers.indexOf(worker);
    if (at >= 0) idleWorkers.splice(at, 1);
    startNextJob();
  });
  return worker;
}

/** Runs a job in a worker. Idle workers don't keep this process alive. */
function runJob(worker: ChildProcess, { svg, options, form, resolve, reject }: Job): void {
  worker.ref();
  worker.channel?.ref();
  const onExit = (): void => reject(new Error('the SVG renderer crashed'));
  worker.once('exit', onExit);
  worker.once('message', (reply: Reply) => {
    worker.off('exit', onExit);
    worker.unref();
    worker.channel?.unref();
    idleWorkers.push(worker);
    if ('data' in reply) resolve(reply);
    else reject(new Error(reply.failure));
    startNextJob();
  });
  worker.send({ svg, options, form });
}
