/** As much of a terminal, or of a file that keeps what is printed, as is needed here. */
export interface Paper {
  readonly isTTY?: boolean;
  readonly columns?: number;
  write(text: string): unknown;
}

/** Tells how much of a work is done. */
export type Tell = (done: number, all: number) => void;

interface Work {
  readonly name: string;
  share: string;
}

const SECOND = 1000;
const DRAWN_EVERY = SECOND / 10;
/** A log hears nothing of what is over by then, and of the rest ever more seldom. */
const FIRST_LINE = 5 * SECOND;
const COLUMNS = 80;
const ERASE = '\r\x1b[K';

/** Says what long works do, and how far they are: on a terminal in one line that moves, in a log in a few lines. */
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

  /** Whatever else is printed takes the place of the line, which comes back below it. */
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
    // One that breaks could not be erased.
    const line = this.line.slice(0, (this.paper.columns ?? COLUMNS) - 1);
    if (line === this.drawn) return;
    this.paper.write(ERASE + line);
    this.drawn = line;
  }

  private get line(): string {
    return [...this.works].map(({ name, share }) => name + share).join(', ');
  }
}
