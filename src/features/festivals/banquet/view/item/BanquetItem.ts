import type { RowOf } from '#data/ref/table';
import type { rankActivityTitleRef } from '#features/contests/rankContest/tables';
import { PosedFigure } from '#features/wardrobe/dress/PosedFigure';
import { PathUtil } from '#framework/util/PathUtil';
import { pushView, submit } from '#kit/view/tap';
import type { CmdBanquetInfo } from '#protocol/net';
import { BanquetItemUI } from '#ui/banquet/item/BanquetItem';
import { BanquetProxy } from '../../BanquetProxy';

/** Seat of a contest winner at the banquet, with a button to ask for advice. */
export class BanquetItem extends BanquetItemUI {
  private readonly figure = new PosedFigure(this.boxFemale);

  setData(title: RowOf<typeof rankActivityTitleRef>, holder: CmdBanquetInfo | undefined): void {
    const { backGround, isPic, name, rankActivitytitleRefId: index } = title;
    const clothes = holder?.clothingRefId ?? [];
    const isTaken = clothes.length > 0;
    this.lbTitle.text = name;
    this.lbName.text = holder?.playerName ?? '';
    this.imgName.visible = isTaken;
    this.imgEmpty.visible = !isTaken;
    this.imgSuit.visible = isTaken && isPic !== 0;
    this.imgSuit.skin = this.imgSuit.visible ? PathUtil.getSuitIcon(backGround) : '';
    if (isTaken && !isPic) void this.figure.pose(clothes, false, true);
    else this.figure.leave();
    this.boxAsk.visible = BanquetProxy.re.index === 0 && !BanquetProxy.re.isBanquetDisappear();
    this.boxAsk.clickHandler = () => {
      void submit(this.boxAsk, () => BanquetProxy.re.sendBanquetTakeReward(index));
      if (holder && isTaken) pushView(this.boxAsk, 'BanquetDialog', [holder]);
    };
  }
}
