import { Pages } from '#framework/util/Pages';
import type { CmdSpokesmanRankInfo } from '#protocol/net';

const PAGE = 20;

interface Page {
  readonly playerInfo: readonly CmdSpokesmanRankInfo[];
  readonly myInfo: CmdSpokesmanRankInfo | null;
}

/** A wealth ranking, as far as it was read. */
export class SpokesmanRankVO {
  /** The player's own place. */
  myInfo: CmdSpokesmanRankInfo | null = null;
  private readonly pages: Pages<CmdSpokesmanRankInfo>;

  constructor(
    ask: (index: number, pageSize: number) => Promise<Page>,
    private readonly changed: () => void,
  ) {
    this.pages = new Pages(
      PAGE,
      async (index) => {
        const { playerInfo, myInfo } = await ask(index, PAGE);
        this.myInfo = myInfo;
        return playerInfo;
      },
      changed,
    );
  }

  /** The first page anew, or the next one. At the end the ranking is told again as it is. */
  async read(reset: boolean): Promise<void> {
    if (reset) await this.pages.restart();
    else if (this.pages.isWhole) this.changed();
    else await this.pages.more();
  }

  /** Who fell back between two pages comes twice, and counts once. */
  get playerInfo(): CmdSpokesmanRankInfo[] {
    const seen = new Set<number>();
    return this.pages.rows.filter(({ playerInfo }) => {
      const id = playerInfo?.playerId ?? 0;
      return !seen.has(id) && seen.add(id);
    });
  }
}
