import { hasKfContests } from '#features/contests/kfContest/kfContestProxies';
import { contestFinders } from '#features/town/change/contestFinders';
import { MainCityIconCustomChecker } from '#features/town/mainCity/MainCityIconCustomChecker';
import { EFnId } from '#framework/enums/EFnId';
import { onAny } from '#framework/facade/EventMap';
import { eGetWayType } from '#framework/jump/eGetWayType';
import { Language } from '#framework/Language';
import { ViewMgr } from '#framework/view/ViewMgr';
import { showAnswerReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { dyRankActivityCtrl } from './badges';
import { addContestPage } from './contestPages';
import { DyRankActivityProxy } from './DyRankActivityProxy';
import { RankStageRewardProxy } from './RankStageRewardProxy';

const { DynamicRankActivityBuy, DynamicRankActivityBuyBc, DynamicRankActivityReward } = CmdCode;
const { RankStageAllReward, RankStageReward } = CmdCode;

const HELP = 73;

/** Opens the gift shop of the contest that the player viewed last, or else the list of contests. */
function openGifts(): void {
  const { re } = DyRankActivityProxy;
  const last = re.getDyRankActivityVO(re.getLastOpenActivityId());
  if (last) ViewMgr.it.push('DyRankActivityShopView', last);
  else ViewMgr.it.push('DyRankActivityNewView');
}

const hasContests = (): boolean => DyRankActivityProxy.re.hasDyRankActivity() || hasKfContests();

/** Ranking contests of a single server, such as for the highest income, with rewards and gift shops. */
export const rankContestFeature: Feature = {
  proxies: [DyRankActivityProxy, RankStageRewardProxy],
  ways: { [EFnId.dyRankActivity]: 'DyRankActivityNewView', [eGetWayType.RANK_ACTIVITY_GIFT]: openGifts },
  badges: [dyRankActivityCtrl],
  after: {
    ...onAny([DynamicRankActivityBuy, DynamicRankActivityBuyBc, DynamicRankActivityReward], showAnswerReward),
    ...onAny([RankStageAllReward, RankStageReward], showAnswerReward),
  },
  plug() {
    contestFinders.push((activityId) => {
      const record = DyRankActivityProxy.re.getDyRankActivityVO(activityId);
      if (!record) return undefined;
      const { name, title } = record.activityRef;
      return { name, title, open: () => ViewMgr.it.push('DyRankActivityDetailDialog', [record]) };
    });
    addContestPage({
      order: 1,
      title: () => Language.p177,
      isOpen: hasContests,
      view: 'DyRankActivityView2',
      badge: dyRankActivityCtrl,
      help: HELP,
    });
    MainCityIconCustomChecker.add({ [EFnId.dyRankActivity]: hasContests });
  },
};
