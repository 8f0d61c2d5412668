import { clock } from '#engine/Clock';

/** Runs queued calls one by one, some frames apart. When more than `most` wait, the oldest is left out. */
export class FrameExecutor {
  private queue: (() => void)[] = [];
  private running = false;

  constructor(
    private readonly delayFrame = 1,
    private readonly most = Number.POSITIVE_INFINITY,
  ) {}

  get isExecute(): boolean {
    return this.running;
  }

  regist(call: () => void): void {
    this.queue.push(call);
    if (this.queue.length > this.most) this.queue.shift();
  }

  /** The first call runs at once when none ran lately. */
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
