import { ItemUtils } from '#data/item/ItemUtils';
import { RPMgr } from '#data/redpoint/RPMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { Listens } from '#framework/facade/Bodies';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { showClaim } from '#kit/view/claim';
import { CmdCode } from '#protocol/codes';
import { BargainRewardDialogUI } from '#ui/bargain/BargainRewardDialog';
import type { ClaimRowUI } from '#ui/frame/claimRow';
import { BargainProxy } from '../BargainProxy';
import { BargainRefMgr, type LadderReward } from '../BargainRefMgr';

const isClaimed = ({ refId }: LadderReward): boolean => BargainProxy.re.getIds().includes(refId);

/** What the ladder gives for having come so far. */
export class BargainRewardDialog extends view(BargainRewardDialogUI, eOpenRefId.acquisition) {
  protected override listens(): Listens {
    return { [CmdCode.BargainProgressReward]: this.updateUI };
  }

  protected override onInitUI(): void {
    const { listReward } = this.ui;
    listReward.renderHandler = (cell: ClaimRowUI, index: number) => this.showRow(cell, listReward.getItem(index));
  }

  protected override updateUI(): void {
    const rows = BargainRefMgr.it.getRewards();
    this.ui.listReward.array = rows.sort((a, b) => Number(isClaimed(a)) - Number(isClaimed(b)) || a.refId - b.refId);
  }

  private showRow(cell: ClaimRowUI, row: LadderReward): void {
    const { refId, targetStage, reward } = row;
    const isReached = BargainProxy.re.getLevelStar(targetStage) >= 1;
    cell.lbDesc.text = `${Language.Lang.lb79}${targetStage}`;
    showClaim(cell, {
      state: isClaimed(row) ? 'done' : 'ready',
      now: Number(isReached),
      goal: 1,
      rewards: ItemUtils.design2itemList(reward),
      take: async () => {
        if (isReached) await BargainProxy.re.sendBargainProgressReward(refId);
        else gameHooks.showTips(StringUtil.format(Language.w113, targetStage));
      },
    });
    cell.btnTake.gray = !isReached;
    RPMgr.setIcon(isReached && !isClaimed(row), cell.btnTake);
  }
}
