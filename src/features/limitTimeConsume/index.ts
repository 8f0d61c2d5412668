import { ItemUtils } from '#data/item/ItemUtils';
import { gameHooks } from '#framework/hooks';
import type { WayCall } from '#framework/jump/GetWayMgr';
import { Language } from '#framework/Language';
import { ViewMgr } from '#framework/view/ViewMgr';
import { showReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { CmdItemType, type CmdItemVO } from '#protocol/net';
import { activitiesOf } from '../mainCity/icons';
import { MainCityIconCustomChecker } from '../mainCity/MainCityIconCustomChecker';
import { FUNCTIONS, limitTimeConsumeCtrlFn } from './badges';
import { LimitTimeConsumeProxy } from './LimitTimeConsumeProxy';

/** Score and points are told in a line; what else there was is shown. */
function showUsed({ reward }: { readonly reward: readonly CmdItemVO[] }): void {
  const items = ItemUtils.server2itemList(reward);
  const sum = (type: number): number =>
    items.filter((item) => item.type === type).reduce((all, { count }) => all + count, 0);
  const { limitRankScore, limitRankPoints } = CmdItemType;
  const text = `${Language.p18}+ ${sum(limitRankScore)},${Language.p19}+ ${sum(limitRankPoints)}`;
  const others = items.filter(({ type }) => type !== limitRankScore && type !== limitRankPoints);
  if (others.length > 0) showReward(others, { text });
  else gameHooks.showTips(text);
}

const idOf = (typeRefId: number): string | null => LimitTimeConsumeProxy.re.getActivityId(typeRefId);

const wayTo =
  (typeRefId: number) =>
  ({ activityId }: WayCall): void =>
    ViewMgr.it.push('LimitTimeConsumeView', activityId ?? idOf(typeRefId) ?? '');

export const limitTimeConsumeFeature: Feature = {
  proxies: [LimitTimeConsumeProxy],
  ways: Object.fromEntries(FUNCTIONS.map((fnId, index) => [fnId, wayTo(index + 1)])),
  badges: [limitTimeConsumeCtrlFn],
  after: { [CmdCode.LimitRankActivityUse]: showUsed },
  plug() {
    for (const [index, fnId] of FUNCTIONS.entries()) {
      activitiesOf.set(fnId, () => [idOf(index + 1) ?? []].flat());
      MainCityIconCustomChecker.add({ [fnId]: () => idOf(index + 1) !== null });
    }
  },
};
