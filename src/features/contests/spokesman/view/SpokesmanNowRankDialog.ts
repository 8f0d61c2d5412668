/*
 * Shows the current wealth ranking as a list with the player's own row. The rows come from the
 * ranking in the proxy, and each rank message from the server loads the page again. Scrolling to
 * the end requests more.
 */
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { EventHandlers } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { bindRankPage } from '#kit/view/bindRankPage';
import { CmdCode } from '#protocol/codes';
import { SpokesmanNowRankDialogUI } from '#ui/spokesman/SpokesmanNowRankDialog';
import { SpokesmanProxy } from '../SpokesmanProxy';
import { ownWealthRow, wealthRow } from './wealthRow';

/** Current wealth ranking. */
export class SpokesmanNowRankDialog extends view(SpokesmanNowRankDialogUI, eOpenRefId.spokesman) {
  /**
   * Does nothing until onInitUI() replaces it, so that a rank message that arrives earlier has
   * something to call.
   */
  private load = (): Promise<void> => Promise.resolve();

  protected override listens(): EventHandlers {
    return {
      [CmdCode.SpokesmanRank]: async () => {
        // The selection needs the loaded rows, so it waits. The dialog may have been closed in the
        // meantime, hence the check of destroyed afterwards.
        await this.load();
        // Always select the leader after a page has loaded, even if the player had selected another row.
        if (!this.ui.destroyed && this.ui.list.length > 0) this.ui.list.selectedIndex = 0;
      },
    };
  }

  protected override onInitUI(): void {
    this.load = bindRankPage(this.ui, [{ label: Language.p249, load: () => Promise.resolve(board()) }]);
    this.ui.list.scrollBar.on('reachend', this, () => void SpokesmanProxy.re.sendSpokesmanRank(false));
  }
}

/**
 * Read from the proxy at each load, so that a reload picks up rows that have arrived since.
 */
function board() {
  const { playerInfo, myInfo } = SpokesmanProxy.re.rankVO;
  return { rows: playerInfo.map(wealthRow), own: ownWealthRow(myInfo) };
}
