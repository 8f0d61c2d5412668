/** List that is loaded from the server page by page. After `restart`, responses for the previous list are ignored. */
export class PagedList<T> {
  rows: T[] = [];
  /** True once the last page has been loaded. */
  isWhole = false;
  private listId = 0;
  private isAsking = false;

  /**
   * `ask` loads one page; the first page is number 1. `changed` is called after each loaded page. A page with fewer
   * than `size` rows is the last.
   */
  constructor(
    private readonly size: number,
    private readonly ask: (page: number) => Promise<readonly T[]>,
    private readonly changed: () => void,
  ) {}

  /** Clears the list and loads its first page, for example after the player selected another tab. */
  restart(): Promise<void> {
    this.listId++;
    this.rows = [];
    this.isWhole = false;
    this.isAsking = false;
    return this.more();
  }

  /** Loads the next page. Does nothing while a page is loading, or if the list is complete. */
  async more(): Promise<void> {
    if (this.isWhole || this.isAsking) return;
    const { listId: list } = this;
    this.isAsking = true;
    try {
      const rows = await this.ask(Math.floor(this.rows.length / this.size) + 1);
      if (list !== this.listId) return;
      this.rows = [...this.rows, ...rows];
      this.isWhole = rows.length < this.size;
      this.changed();
    } finally {
      if (list === this.listId) this.isAsking = false;
    }
  }
}
