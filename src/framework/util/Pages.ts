/** A long list that comes page by page. Answers that were overtaken by another list are dropped. */
export class Pages<T> {
  rows: T[] = [];
  /** The server has no more. */
  isWhole = false;
  private list = 0;
  private isAsking = false;

  /** `ask` fetches a page, counted from 1; a page that is not full is the last. */
  constructor(
    private readonly size: number,
    private readonly ask: (page: number) => Promise<readonly T[]>,
    private readonly changed: () => void,
  ) {}

  /** Begins anew, as for another tab. */
  restart(): Promise<void> {
    this.list++;
    this.rows = [];
    this.isWhole = false;
    this.isAsking = false;
    return this.more();
  }

  /** The next page; nothing while one is on its way. */
  async more(): Promise<void> {
    if (this.isWhole || this.isAsking) return;
    const { list } = this;
    this.isAsking = true;
    try {
      const rows = await this.ask(Math.floor(this.rows.length / this.size) + 1);
      if (list !== this.list) return;
      this.rows = [...this.rows, ...rows];
      this.isWhole = rows.length < this.size;
      this.changed();
    } finally {
      if (list === this.list) this.isAsking = false;
    }
  }
}
