import { RPMgr } from '#data/redpoint/RPMgr';
import { Markup } from '#engine/text/markup';
import { ActivityRecordPage } from '#features/activities/activity/view/ActivityRecordPage';
import { RankProxy } from '#features/contests/rank/RankProxy';
import { loadAndPollRanking } from '#features/contests/rank/view/pollRanking';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { EventHandlers } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { TimerUtils } from '#framework/util/TimerUtils';
import { view } from '#framework/view/view';
import { parseRankPrize, showRankRewards } from '#kit/view/bindRankPage';
import { pushView } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { CmdRankType } from '#protocol/net';
import { FarmActivityViewUI } from '#ui/farmActivity/FarmActivityView';
import { hasClaimableHarvestTask, hasFreeHarvestPack } from '../calls';
import { FarmActivityProxy, type HarvestContest } from '../FarmActivityProxy';

const { dyFarmActivity } = CmdRankType;

/** Main view of the harvest contest, with the player's rank and the rewards by rank. */
export class FarmActivityView extends view(FarmActivityViewUI, eOpenRefId.farmActivity, ActivityRecordPage) {
  protected readonly records = FarmActivityProxy.re.records;

  protected override listens(): EventHandlers {
    return {
      ...super.listens(),
      [CmdCode.RankInfo]: this.updateUI,
      // Request the final ranking: other players may have harvested until the end.
      ACTIVITY_REWARDING: () => void RankProxy.re.sendRankInfo(dyFarmActivity),
    };
  }

  protected override begin({ activity }: HarvestContest): void {
    const { btnGift, btnRank, btnTask, btnWays } = this.ui;
    this.setTitle(activity.activityName);
    btnRank.clickHandler = () => pushView(btnRank, 'FarmRankDialog');
    btnTask.clickHandler = () => pushView(btnTask, 'FarmTaskDialog');
    btnGift.clickHandler = () => pushView(btnGift, 'FarmRewardDialog');
    const ways = activity.extend.split(',').map(Number);
    btnWays.clickHandler = () =>
      pushView(btnWays, 'GetWayDescDialog', [
        ways,
        Markup.ours(activity.headTitleDesc),
        activity.title + Language.p175,
      ]);
    loadAndPollRanking(this.ui, () => void RankProxy.re.sendRankInfo(dyFarmActivity));
  }

  protected override show(contest: HarvestContest): void {
    const { btnGift, btnTask, btnWays, lbScore, lbMyRank, lbTimeStr, list } = this.ui;
    const { activity, bands, rankReward } = contest;
    const own = RankProxy.re.myRankVO(dyFarmActivity);
    const now = TimerUtils.serverTime;
    const isPaying = now >= activity.awardStartTime;
    lbTimeStr.text = isPaying ? Language.kk106 : now < activity.endTime ? Language.kk105 : Language.kk107;
    lbMyRank.text = own?.getRankDesc() ?? Language.p174;
    lbScore.text = `${own?.getValue() ?? 0}`;
    btnWays.visible = now < activity.endTime;
    showRankRewards(list, {
      bands: bands.map(parseRankPrize),
      own: own?.getRank() ?? 0,
      state: rankReward ? 'done' : isPaying ? 'ready' : 'open',
      take: () => FarmActivityProxy.re.sendFarmActivityTakeReward(activity.activityId),
    });
    RPMgr.setIcon(hasClaimableHarvestTask(contest), btnTask);
    RPMgr.setIcon(hasFreeHarvestPack(contest), btnGift);
  }
}
