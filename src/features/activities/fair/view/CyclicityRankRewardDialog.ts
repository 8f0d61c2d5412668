import { RPMgr } from '#data/redpoint/RPMgr';
import { bindActivity } from '#features/activities/activity/view/bindActivity';
import { loadAndPollRanking } from '#features/contests/rank/view/pollRanking';
import type { CyclicityType } from '#framework/enums/activities';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { parseRankRange } from '#framework/util/parseRankRange';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { parseRankPrize, showRankRewards } from '#kit/view/bindRankPage';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { CyclicityRankRewardDialogUI } from '#ui/fair/CyclicityRankRewardDialog';
import { CyclicityActivityProxy } from '../CyclicityActivityProxy';

/** Lists the rewards for each rank in a ranking of the fair. Players can claim theirs after the play phase. */
export class CyclicityRankRewardDialog extends view(CyclicityRankRewardDialogUI)<readonly [kind: CyclicityType]> {
  private lastRewardedRank = 0;

  protected override listens(): EventHandlers {
    return {
      ...onAny([CmdCode.CyclicityActivityRank, CmdCode.CyclicityActivityTakeRankReward], this.show),
      // Refresh the ranking: rewards can be claimed from now on.
      ACTIVITY_REWARDING: () => void CyclicityActivityProxy.re.sendCyclicityActivityRank(this.args[0]),
    };
  }

  protected override onInitUI(): void {
    if (!bindActivity(this, CmdEnumActivityType.CyclicityActivity)) return;
    const { re } = CyclicityActivityProxy;
    const { btnTake, list } = this.ui;
    const [kind] = this.args;
    const bands = (re.info?.bands ?? []).filter(({ type }) => type === kind).map(parseRankPrize);
    this.lastRewardedRank = Math.max(0, ...bands.map(({ places }) => parseRankRange(places).to));
    showRankRewards(list, { bands });
    btnTake.clickHandler = () => submit(btnTake, () => re.sendCyclicityActivityTakeRankReward(kind));
    btnTake.disabled = true;
    loadAndPollRanking(this.ui, () => void re.sendCyclicityActivityRank(kind));
  }

  private show(): void {
    const { btnTake, imgDone, lbRank, lbScore } = this.ui;
    const { info, isOver, getRankReward } = CyclicityActivityProxy.re;
    const { myRank } = info ?? {};
    const place = myRank?.myRank ?? 0;
    const isTaken = isOver && getRankReward(this.args[0]);
    btnTake.disabled = !isOver;
    btnTake.visible = !isTaken && place >= 0 && place <= this.lastRewardedRank;
    imgDone.visible = isTaken;
    RPMgr.setIcon(isOver && !isTaken, btnTake);
    lbRank.text = StringUtil.format(Language.fairOwnRank, place > 0 ? place : Language.p174);
    lbScore.text = StringUtil.format(Language.fairOwnDraws, longToNumber(myRank?.myScore));
  }
}
