import { RankActivityTitleRefMgr } from '#features/contests/rankContest/ContestRefs';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { BanquetViewUI } from '#ui/banquet/BanquetView';
import { BanquetProxy } from '../BanquetProxy';

/** Banquet with a seat for each contest winner. The player can ask one of them for advice. */
export class BanquetView extends view(BanquetViewUI) {
  protected override listens(): EventHandlers {
    return onAny([CmdCode.DynamicBanquetInfo, CmdCode.DynamicBanquetTakeReward], this.updateUI);
  }

  protected override onInitUI(): void {
    void BanquetProxy.re.sendBanquetInfo();
  }

  /** Called when the view opens, with the data from the login, and again when new data arrives. */
  protected override updateUI(): void {
    const { v1, v2, v3, v4, v5, v6, v7 } = this.ui;
    for (const [index, seat] of [v1, v2, v3, v4, v5, v6, v7].entries()) {
      const title = RankActivityTitleRefMgr.it.getRankActivityTitleRefById(index + 1);
      seat.visible = title !== null;
      if (title) seat.setData(title, BanquetProxy.re.seatOf(index + 1));
    }
  }
}
