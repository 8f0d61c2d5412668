import { tweenFrom } from '#engine/Tween';
import { RankActivityTitleRefMgr } from '#features/contests/rankContest/ContestRefs';
import { longToNumber } from '#framework/util/longToNumber';
import { view } from '#framework/view/view';
import type { CmdBanquetInfo } from '#protocol/net';
import { BanquetDialogUI } from '#ui/banquet/BanquetDialog';

const APPEAR_MS = 1000;

/** Introduces a contest winner after the player has asked for advice. */
export class BanquetDialog extends view(BanquetDialogUI)<readonly [holder: CmdBanquetInfo]> {
  protected override onInitUI(): void {
    const { figure, imgGround, lbDesc, lbName, lbPrestige, lbTitle } = this.ui;
    const [{ clothingRefId, index, playerName, prestige }] = this.args;
    const title = RankActivityTitleRefMgr.it.getRankActivityTitleRefById(index);
    lbTitle.text = title?.name ?? '';
    lbDesc.text = title?.desc ?? '';
    lbName.text = playerName;
    lbPrestige.text = longToNumber(prestige);
    figure.standOn(imgGround);
    void (title?.isPic ? figure.suit(title.refId) : figure.wear(clothingRefId));
    tweenFrom(figure, { alpha: 0.1 }, APPEAR_MS);
    lbDesc.sway.from({ scaleX: 0, scaleY: 0 }, APPEAR_MS);
    this.ui.clickHandler = () => this.destroy();
  }
}
