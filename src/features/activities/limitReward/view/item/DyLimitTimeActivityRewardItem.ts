import { ItemUtils } from '#data/item/ItemUtils';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { showClaim } from '#kit/view/claim';
import { DyLimitTimeActivityRewardItemUI } from '#ui/limitReward/item/DyLimitTimeActivityRewardItem';
import { DyLimitTimeActivityProxy } from '../../DyLimitTimeActivityProxy';
import type { DyLimitTimeActivityRewardVO } from '../../DyLimitTimeActivityVO';
import { eLimitRewardState } from '../../LimitRewardRules';

const ENOUGH = '#57a74f';
const SHORT = '#ea4d49';
const STATES = {
  [eLimitRewardState.ready]: 'ready',
  [eLimitRewardState.open]: 'open',
  [eLimitRewardState.done]: 'done',
} as const;

/** Row with a reward and the progress that it requires. */
export class DyLimitTimeActivityRewardItem extends DyLimitTimeActivityRewardItemUI {
  set dataSource(reward: DyLimitTimeActivityRewardVO) {
    this.setData(reward);
  }

  setData({ activityId, name, progress, row, state }: DyLimitTimeActivityRewardVO): void {
    const { giftRefId, target, reward } = row;
    this.lbDesc.text = name;
    this.lblNum.text = `(${MathUtil.brief(progress)}/${MathUtil.brief(target)})`;
    this.lblNum.color = progress >= target ? ENOUGH : SHORT;
    showClaim(this, {
      state: STATES[state],
      now: progress,
      goal: target,
      rewards: ItemUtils.design2itemList(reward),
      openLabel: Language.BtnText.Receive,
      take: () => DyLimitTimeActivityProxy.re.sendLimitRewardActivityRewardReqMsg(activityId, giftRefId),
    });
  }
}
