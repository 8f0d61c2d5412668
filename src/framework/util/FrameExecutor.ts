import { clock } from '#engine/Clock';

/** Runs queued callbacks one by one, `delayFrame` frames apart. Drops the oldest if more than `maxWaiting` wait. */
export class FrameExecutor {
  private queue: (() => void)[] = [];
  private running = false;

  constructor(
    private readonly delayFrame = 1,
    private readonly maxWaiting = Number.POSITIVE_INFINITY,
  ) {}

  get isExecute(): boolean {
    return this.running;
  }

  regist(call: () => void): void {
    this.queue.push(call);
    if (this.queue.length > this.maxWaiting) this.queue.shift();
  }

  /**
   * Starts the queue. The first callback runs immediately, unless another one ran within the last `delayFrame` frames.
   */
  execute(): void {
    if (!this.running) this.next();
  }

  clear(): void {
    this.queue = [];
    this.running = false;
    clock.clearAll(this);
  }

  private next(): void {
    const call = this.queue.shift();
    this.running = call !== undefined;
    if (!call) return;
    clock.frameOnce(this.delayFrame, this, this.next);
    call();
  }
}
