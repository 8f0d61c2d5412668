import { ItemUtils } from '#data/item/ItemUtils';
import { iconActivities } from '#features/town/mainCity/icons';
import { MainCityIconCustomChecker } from '#features/town/mainCity/MainCityIconCustomChecker';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { onAny } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import type { NavigationRequest } from '#framework/jump/GetWayMgr';
import { Language } from '#framework/Language';
import { ViewMgr } from '#framework/view/ViewMgr';
import { showReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { CmdItemType, type CmdItemVO } from '#protocol/net';
import { CONTEST_FEATURES, limitTimeConsumeCtrlFn } from './badges';
import { KfLimitRankProxy } from './KfLimitRankProxy';
import type { KfLimitRankVO } from './KfLimitRankVO';
import { CROSS_SERVER_FEATURES, kfLimitRankCtrl } from './kfBadges';
import { LimitTimeConsumeProxy } from './LimitTimeConsumeProxy';

/** Shows the gains from used items: score for the ranking, points for the exchange, and any other rewards. */
function showUseReward({ reward }: { readonly reward: readonly CmdItemVO[] }): void {
  const items = ItemUtils.server2itemList(reward);
  const sum = (type: number): number =>
    items.filter((item) => item.type === type).reduce((all, { count }) => all + count, 0);
  const { limitRankScore, limitRankPoints } = CmdItemType;
  const text = `${Language.p18}+ ${sum(limitRankScore)},${Language.p19}+ ${sum(limitRankPoints)}`;
  const others = items.filter(({ type }) => type !== limitRankScore && type !== limitRankPoints);
  if (others.length > 0) showReward(others, { text });
  else gameHooks.showTips(text);
}

const contestIdOf = (typeRefId: number): string | null => LimitTimeConsumeProxy.re.getActivityId(typeRefId);

const wayTo =
  (typeRefId: number) =>
  ({ activityId }: NavigationRequest): void =>
    ViewMgr.it.push('LimitTimeConsumeView', activityId ?? contestIdOf(typeRefId) ?? '');

const farOf = (type: number): KfLimitRankVO | undefined => KfLimitRankProxy.re.getActivityVO(type);

/** Creates the navigation handler that opens a cross-server contest and shows the given contest type. */
const farWayTo = (type: number) => (): void => {
  const contest = farOf(type);
  if (contest) contest.shown = type;
  ViewMgr.it.push('KfLimitTimeConsumeView', contest?.activityId ?? '');
};

const listOf = (activityId: string | null | undefined): readonly string[] => (activityId ? [activityId] : []);

/** Index of the first running contest, or 0 if none is running. For buttons that don't belong to one contest. */
const firstRunning = (all: readonly unknown[], runs: (index: number) => boolean): number =>
  Math.max(
    0,
    all.findIndex((_, index) => runs(index)),
  );

/** Contests in which players buy and use items, such as lamps, for score. Some compare several servers. */
export const limitTimeConsumeFeature: Feature = {
  proxies: [LimitTimeConsumeProxy, KfLimitRankProxy],
  ways: Object.fromEntries([
    [
      eOpenRefId.limitTimeConsume,
      (call: NavigationRequest) => wayTo(1 + firstRunning(CONTEST_FEATURES, (i) => contestIdOf(i + 1) !== null))(call),
    ],
    [eOpenRefId.kfRank, () => farWayTo(firstRunning(CROSS_SERVER_FEATURES, (type) => !!farOf(type)))()],
    ...CONTEST_FEATURES.map((fnId, index) => [fnId, wayTo(index + 1)]),
    ...CROSS_SERVER_FEATURES.map((fnId, type) => [fnId, farWayTo(type)]),
  ]),
  badges: [limitTimeConsumeCtrlFn, kfLimitRankCtrl],
  after: onAny([CmdCode.LimitRankActivityUse, CmdCode.KfLimitRankUse], showUseReward),
  plug() {
    for (const [index, fnId] of CONTEST_FEATURES.entries()) {
      iconActivities.set(fnId, () => listOf(contestIdOf(index + 1)));
      MainCityIconCustomChecker.add({ [fnId]: () => contestIdOf(index + 1) !== null });
    }
    for (const [type, fnId] of CROSS_SERVER_FEATURES.entries()) {
      iconActivities.set(fnId, () => listOf(farOf(type)?.activityId));
      MainCityIconCustomChecker.add({ [fnId]: () => farOf(type) !== undefined });
    }
  },
};
