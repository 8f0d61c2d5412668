import { bindActivity } from '#features/activities/activity/view/bindActivity';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { DialogRankUI } from '#ui/activityRank/DialogRank';
import { ActivityRankProxy } from '../ActivityRankProxy';
import { forwardRankRows } from './forwardRankRows';

/** Ranking of the players by their score on the prize wheel of the daily spending contest. */
export class DialogRank extends view(DialogRankUI) {
  protected override onInitUI(): void {
    const { records } = ActivityRankProxy.re;
    if (bindActivity(this, records.type)) void this.load();
  }

  private async load(): Promise<void> {
    const { lblRank, lblScore, list } = this.ui;
    const { infos, myRankInfo } = await ActivityRankProxy.re.sendForwardRankLotteryRank();
    if (this.ui.destroyed) return;
    const { myRank = -1, myScore = 0 } = myRankInfo ?? {};
    lblRank.text = myRank > 0 ? StringUtil.format(Language.p508, myRank) : Language.p174;
    lblScore.text = `${myScore}`;
    list.array = forwardRankRows(ActivityRankProxy.re.records.get()?.rows.wheelPlaces ?? [], infos);
  }
}
