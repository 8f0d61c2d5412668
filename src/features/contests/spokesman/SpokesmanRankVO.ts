import { PagedList } from '#framework/util/PagedList';
import type { CmdSpokesmanRankInfo } from '#protocol/net';

const PAGE = 20;

interface Page {
  readonly playerInfo: readonly CmdSpokesmanRankInfo[];
  readonly myInfo: CmdSpokesmanRankInfo | null;
}

/** The loaded pages of a wealth ranking. */
export class SpokesmanRankVO {
  myInfo: CmdSpokesmanRankInfo | null = null;
  private readonly pages: PagedList<CmdSpokesmanRankInfo>;

  constructor(
    ask: (index: number, pageSize: number) => Promise<Page>,
    private readonly changed: () => void,
  ) {
    this.pages = new PagedList(
      PAGE,
      async (index) => {
        const { playerInfo, myInfo } = await ask(index, PAGE);
        this.myInfo = myInfo;
        return playerInfo;
      },
      changed,
    );
  }

  /**
   * Loads the first page if `reset` is true, otherwise the next page. Notifies listeners even if there are no more
   * pages.
   */
  async read(reset: boolean): Promise<void> {
    if (reset) await this.pages.restart();
    else if (this.pages.isWhole) this.changed();
    else await this.pages.more();
  }

  /** Ranked players without duplicates: a player who loses ranks between two page requests is on both pages. */
  get playerInfo(): CmdSpokesmanRankInfo[] {
    const seen = new Set<number>();
    return this.pages.rows.filter(({ playerInfo }) => {
      const id = playerInfo?.playerId ?? 0;
      return !seen.has(id) && seen.add(id);
    });
  }
}
