import { badges } from '#data/redpoint/badges';
import { hasFreePack } from '#features/activities/activity/goodsRows';
import { normalizeOffer } from '#features/activities/activity/RowRules';
import { canClaimContestReward } from '#features/contests/rankContest/badges';
import { ERankActivityType } from '#features/contests/rankContest/ContestRules';
import { DyRankActivityProxy } from '#features/contests/rankContest/DyRankActivityProxy';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { CmdCode } from '#protocol/codes';
import { ObservatoryProxy } from './ObservatoryProxy';
import { normalizeObservatoryTask } from './ObservatoryRules';
import type { ObservatoryVO } from './ObservatoryVO';
import { EObservatoryShopType } from './tables';

/** Messages about the observatories' ranking. Each triggers a badge check, because ranking rewards have a badge. */
const { DynamicRankActivityInfo, DynamicRankActivityReward, RankInfo } = CmdCode;
const { RankStageAllReward, RankStageInfo, RankStageReward } = CmdCode;
const { ACTIVITY_ALL_REFRESH, ACTIVITY_ADD_UPDATE, ACTIVITY_KNOWN, ACTIVITY_REWARDING } = DynamicActivityNames;

/** Whether each badge of an observatory is shown. Keys are paths below the observatory's own badge path. */
const observatoryBadgeStates = (record: ObservatoryVO): Readonly<Record<string, boolean>> => {
  const { isSociable, refMgr, shopInfos } = record;
  const isOn = record.isActivity();
  const [, second] = refMgr.getStageRefs();
  const contest = DyRankActivityProxy.re.getDyRankActivityVOByType(ERankActivityType.type24);
  return {
    'Welfare.0': isOn && record.sign && !!refMgr.getSignRef(record.signDays + 1),
    'Welfare.1': isOn && record.tasks.isReady(refMgr.getTaskRefs().map(normalizeObservatoryTask)),
    Building: isOn && isSociable && hasFeastAction(record),
    EasyPass: refMgr.getEasyPassRefs().some(record.canReceive),
    Seek: isOn && !!second && record.triesFor(second) > 0,
    Astrology: isOn && record.astrologyCount > 0,
    Shop:
      isOn &&
      hasFreePack(refMgr.getShopRefsByType(EObservatoryShopType.Star).map(normalizeOffer), { count: shopInfos.of }),
    Rank: isSociable && !!contest && canClaimContestReward(contest),
  };
};

/** Whether the player can hold a feast, or take a gift at an open one. */
function hasFeastAction(record: ObservatoryVO): boolean {
  if (ObservatoryProxy.re.isCanOpenFeast(record)) return true;
  if (record.feastGiftCount >= record.refMgr.getConfigRef().giftGetCount) return false;
  return record.getFeastVOs(true).some((feast) => feast.canReward && feast.getSurplusGift() > 0);
}

/** Badges of all running observatories. `fnId` is 0 because each observatory belongs to its own game feature. */
export const RPObservatoryCtrl = badges({
  fnId: 0,
  on: [
    ACTIVITY_ALL_REFRESH,
    ACTIVITY_ADD_UPDATE,
    ACTIVITY_KNOWN,
    ACTIVITY_REWARDING,
    NotifyName.ObservatoryFeastEnd,
    DynamicRankActivityInfo,
    DynamicRankActivityReward,
    RankInfo,
    RankStageInfo,
    RankStageReward,
    RankStageAllReward,
  ],
  // Check after each change of the bag: star tokens, tickets and pieces of the suit affect the badges.
  bag: true,
  lights: () =>
    ObservatoryProxy.re.records.all
      .filter((record) => record.isKnown && !gameHooks.functionClosed(record.getFnId()))
      .flatMap((record) =>
        Object.entries(observatoryBadgeStates(record)).map(
          ([part, isLit]) => [`${record.badge}.${part}`, isLit] as const,
        ),
      ),
});
