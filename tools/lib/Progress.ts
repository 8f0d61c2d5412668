/** Subset of a terminal or log stream that `Progress` needs. */
export interface ProgressOutput {
  readonly isTTY?: boolean;
  readonly columns?: number;
  write(text: string): unknown;
}

/** Reports how much of a task is done. */
export type ReportProgress = (done: number, all: number) => void;

interface RunningTask {
  readonly name: string;
  share: string;
}

const SECOND = 1000;
const DRAW_INTERVAL = SECOND / 10;
/** Delay before the first line in a log, so that shorter tasks aren't logged. Each following delay is twice as long. */
const FIRST_LOG_DELAY = 5 * SECOND;
const DEFAULT_COLUMNS = 80;
const ERASE = '\r\x1b[K';

/** Shows the progress of long tasks: on a terminal in one updated line, in a log as a few separate lines. */
export class Progress {
  private readonly tasks = new Set<RunningTask>();
  private drawn = '';
  private timer: NodeJS.Timeout | undefined;

  constructor(private readonly output: ProgressOutput) {}

  async of<T>(name: string, work: (tell: ReportProgress) => Promise<T>): Promise<T> {
    const own: RunningTask = { name, share: '' };
    this.tasks.add(own);
    if (this.tasks.size === 1) this.begin();
    try {
      return await work((done, all) => {
        own.share = ` ${Math.floor((100 * done) / all)} %`;
      });
    } finally {
      this.tasks.delete(own);
      if (this.tasks.size === 0) this.end();
    }
  }

  /** Removes the progress line before other output is printed. The next update draws it again below. */
  erase(): void {
    if (!this.drawn) return;
    this.drawn = '';
    this.output.write(ERASE);
  }

  private begin(): void {
    if (this.output.isTTY) {
      this.draw();
      this.timer = setInterval(() => this.draw(), DRAW_INTERVAL).unref();
    } else this.scheduleLog(FIRST_LOG_DELAY);
  }

  private end(): void {
    clearTimeout(this.timer);
    this.erase();
  }

  private scheduleLog(pause: number): void {
    this.timer = setTimeout(() => {
      this.output.write(`${this.line}\n`);
      this.scheduleLog(2 * pause);
    }, pause).unref();
  }

  private draw(): void {
    // Cut the line to the terminal's width: one that wraps could not be erased.
    const line = this.line.slice(0, (this.output.columns ?? DEFAULT_COLUMNS) - 1);
    if (line === this.drawn) return;
    this.output.write(ERASE + line);
    this.drawn = line;
  }

  private get line(): string {
    return [...this.tasks].map(({ name, share }) => name + share).join(', ');
  }
}
