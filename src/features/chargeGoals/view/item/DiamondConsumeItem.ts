import { ItemUtils } from '#data/item/ItemUtils';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { showClaim } from '#kit/view/claim';
import { DiamondConsumeItemUI } from '#ui/diamondConsume/item/DiamondConsumeItem';
import { DiamondConsumeProxy, type SpendingGoal } from '../../DiamondConsumeProxy';
import { CLAIM_STATE } from '../claimState';

const ENOUGH = '#57a74f';
const SHORT = '#ea4d49';

interface Shown {
  readonly activityId: string;
  readonly goal: SpendingGoal;
}

/** So many diamonds to be spent, and what that brings. */
export class DiamondConsumeItem extends DiamondConsumeItemUI {
  override $varName = 'DiamondConsumeItem';

  set dataSource(shown: Shown | undefined) {
    if (shown) this.show(shown);
  }

  private show({ activityId, goal: { refId, costNum, reward } }: Shown): void {
    const { re } = DiamondConsumeProxy;
    const { lbCount, lbDesc } = this;
    lbDesc.text = StringUtil.format(Language.m7, costNum);
    lbCount.text = `(${Math.min(re.spent, costNum)}/${costNum})`;
    lbCount.color = re.spent >= costNum ? ENOUGH : SHORT;
    showClaim(this, {
      state: CLAIM_STATE[re.getState(refId)],
      now: re.spent,
      goal: costNum,
      rewards: ItemUtils.design2itemList(reward),
      openLabel: Language.m6,
      take: () => re.sendDiamondConsumeProcessReward(activityId, refId),
    });
  }
}
