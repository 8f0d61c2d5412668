import { ItemUtils } from '#data/item/ItemUtils';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { EventHandlers } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import type { NamedClaim } from '#kit/cell/ClaimRow';
import { CmdCode } from '#protocol/codes';
import { BargainRewardDialogUI } from '#ui/bargain/BargainRewardDialog';
import { BargainProxy } from '../BargainProxy';
import { BargainRefMgr, type OneTimeDealReward } from '../BargainRefMgr';

const isClaimed = ({ refId }: OneTimeDealReward): boolean => BargainProxy.re.getIds().includes(refId);

function claimOf(row: OneTimeDealReward): NamedClaim {
  const { refId, targetStage, reward } = row;
  const isReached = BargainProxy.re.getLevelStar(targetStage) >= 1;
  return {
    label: `${Language.Lang.lb79}${targetStage}`,
    state: isClaimed(row) ? 'done' : isReached ? 'ready' : 'open',
    now: Number(isReached),
    goal: 1,
    rewards: ItemUtils.design2itemList(reward),
    take: () => BargainProxy.re.sendBargainProgressReward(refId),
    ...(!isReached && {
      button: {
        label: Language.BtnText.Receive,
        skin: 'ui/kit/smallGold.png',
        isPale: true,
        tap: () => gameHooks.showTips(StringUtil.format(Language.w113, targetStage)),
      },
    }),
  };
}

/** One-time rewards for each finished deal. */
export class BargainRewardDialog extends view(BargainRewardDialogUI, eOpenRefId.acquisition) {
  protected override listens(): EventHandlers {
    return { [CmdCode.BargainProgressReward]: this.updateUI };
  }

  protected override updateUI(): void {
    const rows = BargainRefMgr.it.getRewards();
    this.ui.listReward.array = rows
      .sort((a, b) => Number(isClaimed(a)) - Number(isClaimed(b)) || a.refId - b.refId)
      .map(claimOf);
  }
}
