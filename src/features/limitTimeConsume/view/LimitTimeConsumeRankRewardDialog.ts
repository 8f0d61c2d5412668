import { ItemUtils } from '#data/item/ItemUtils';
import { type Listens, on } from '#framework/facade/Bodies';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { rankRewards } from '#kit/view/rankPage';
import { CmdCode } from '#protocol/codes';
import { LimitTimeConsumeRankRewardDialogUI } from '#ui/limitTimeConsume/LimitTimeConsumeRankRewardDialog';
import { activityView } from '../../activity/view/activityView';
import { LimitTimeConsumeProxy } from '../LimitTimeConsumeProxy';
import { prizeOf } from '../LimitTimeConsumeRules';

/** What the places of a contest win. */
export class LimitTimeConsumeRankRewardDialog extends view(LimitTimeConsumeRankRewardDialogUI)<string> {
  protected override listens(): Listens {
    return on([CmdCode.LimitRankActivityRankInfo], this.updateUI);
  }

  protected override onInitUI(): void {
    const activity = activityView(this, this.args);
    if (!activity) return;
    this.ui.timeLine.until(activity.awardEndTime);
    void LimitTimeConsumeProxy.re.sendLimitRankActivityRankInfo(this.args);
  }

  protected override updateUI(): void {
    const { re } = LimitTimeConsumeProxy;
    const contest = re.getInfo(this.args);
    if (!contest) return;
    const { alreadyReceived, bands, canClaim, place } = contest;
    const { lbRank, list } = this.ui;
    lbRank.text = place > 0 ? `${Language.p194}${place}${Language.p195}` : Language.p174;
    rankRewards(list, {
      bands: bands.map((band) => ({
        places: `${band.maxRank}_${band.minRank}`,
        rewards: ItemUtils.design2itemList(prizeOf(band)),
      })),
      own: place,
      state: alreadyReceived ? 'done' : canClaim ? 'ready' : 'open',
      take: () => re.sendLimitRankActivityReward(this.args),
    });
  }
}
