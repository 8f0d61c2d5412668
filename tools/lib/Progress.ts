/** Subset of a terminal or log stream that `Progress` needs. */
export interface Paper {
  readonly isTTY?: boolean;
  readonly columns?: number;
  write(text: string): unknown;
}

/** Reports how much of a task is done. */
export type Tell = (done: number, all: number) => void;

interface Work {
  readonly name: string;
  share: string;
}

const SECOND = 1000;
const DRAWN_EVERY = SECOND / 10;
/** Delay before the first line in a log, so that shorter tasks aren't logged. Each following delay is twice as long. */
const FIRST_LINE = 5 * SECOND;
const COLUMNS = 80;
const ERASE = '\r\x1b[K';

/**
 * Shows which long tasks are running, with their progress: one line that is updated on a terminal, a few lines in a
 * log.
 */
export class Progress {
  private readonly works = new Set<Work>();
  private drawn = '';
  private timer: NodeJS.Timeout | undefined;

  constructor(private readonly paper: Paper) {}

  async of<T>(name: string, work: (tell: Tell) => Promise<T>): Promise<T> {
    const own: Work = { name, share: '' };
    this.works.add(own);
    if (this.works.size === 1) this.begin();
    try {
      return await work((done, all) => {
        own.share = ` ${Math.floor((100 * done) / all)} %`;
      });
    } finally {
      this.works.delete(own);
      if (this.works.size === 0) this.end();
    }
  }

  /** Removes the progress line before other output is printed. The next update draws it again below. */
  erase(): void {
    if (!this.drawn) return;
    this.drawn = '';
    this.paper.write(ERASE);
  }

  private begin(): void {
    if (this.paper.isTTY) {
      this.draw();
      this.timer = setInterval(() => this.draw(), DRAWN_EVERY).unref();
    } else this.noteIn(FIRST_LINE);
  }

  private end(): void {
    clearTimeout(this.timer);
    this.erase();
  }

  private noteIn(pause: number): void {
    this.timer = setTimeout(() => {
      this.paper.write(`${this.line}\n`);
      this.noteIn(2 * pause);
    }, pause).unref();
  }

  private draw(): void {
    // Cut the line to the terminal's width: one that wraps could not be erased.
    const line = this.line.slice(0, (this.paper.columns ?? COLUMNS) - 1);
    if (line === this.drawn) return;
    this.paper.write(ERASE + line);
    this.drawn = line;
  }

  private get line(): string {
    return [...this.works].map(({ name, share }) => name + share).join(', ');
  }
}
