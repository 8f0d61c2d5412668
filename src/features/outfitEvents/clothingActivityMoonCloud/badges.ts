import { ItemUtils } from '#data/item/ItemUtils';
import { badges } from '#data/redpoint/badges';
import { ServerBadge } from '#data/redpoint/ServerBadge';
import { DyActivityUtils } from '#features/activities/activity/DyActivityUtils';
import { hasFreePack } from '#features/activities/activity/goodsRows';
import { goalState } from '#features/activities/activity/StepRules';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { CmdCode } from '#protocol/codes';
import { CmdRedPointType } from '#protocol/net';
import { ClothingActivityMoonCloudProxy } from './ClothingActivityMoonCloudProxy';
import { CommonClothingActivityProxy } from './CommonClothingActivityProxy';
import { hasEnough, type PointEvent, type PointEventProxy, uselessIn } from './PointEventProxy';
import { goalOf, packOf } from './PointEventRules';

const { ACTIVITY_ALL_REFRESH, ACTIVITY_ADD_UPDATE, ACTIVITY_KNOWN, ACTIVITY_REWARDING } = DynamicActivityNames;
const { COMMON_CLOTHING_ACTIVITY, CLOTHING_ACTIVITY_MOON_CLOUD } = eOpenRefId;
const { DyCommonClothingActivity, DyTailor } = CmdRedPointType;

const badgesOf = (fnId: number, proxy: () => PointEventProxy) => {
  const isLit = (record: PointEvent | undefined, does: (record: PointEvent) => boolean): boolean =>
    !!record?.isKnown && does(record);
  const calls = (does: (record: PointEvent) => boolean) => () => isLit(proxy().records.ongoing, does);
  /**
   * Badge condition that also applies after the play phase: pieces and task rewards can still be claimed then, and
   * items used.
   */
  const pays = (does: (record: PointEvent) => boolean) => () => isLit(proxy().records.get(), does);
  return badges({
    fnId,
    on: [ACTIVITY_ALL_REFRESH, ACTIVITY_ADD_UPDATE, ACTIVITY_KNOWN, ACTIVITY_REWARDING, CmdCode.PlayerBc],
    bag: true,
    lights: {
      gift: pays(({ point, rewardRefId, rewards }) =>
        rewards.some((row) => goalState(goalOf(row), point, rewardRefId) === 'ready'),
      ),
      task: pays((event) => {
        const { activity, quests, taskInfo } = event;
        // Days are still counted after the play phase, but the view doesn't list tasks of those days.
        const last = Math.min(DyActivityUtils.getTaskCurrDays(activity), DyActivityUtils.getTaskTotalDays(activity));
        const due = quests.filter(({ days }) => days <= last);
        return taskInfo.calls(due, uselessIn(event, proxy().itemId));
      }),
      pack: calls((event) => {
        const useless = uselessIn(event, proxy().itemId);
        return hasFreePack(event.packs.map(packOf), { count: event.giftInfo.of, useless });
      }),
      item: pays((event) => !hasEnough(event) && ItemUtils.getResItemNum(proxy().itemId) > 0),
    },
  });
};

export const commonClothingActivityClothingActivityCtrl = badgesOf(
  COMMON_CLOTHING_ACTIVITY,
  () => CommonClothingActivityProxy.re,
);
export const clothingActivityMoonCloudCtrl = badgesOf(
  CLOTHING_ACTIVITY_MOON_CLOUD,
  () => ClothingActivityMoonCloudProxy.re,
);
export const serverBadges = [
  new ServerBadge(COMMON_CLOTHING_ACTIVITY, DyCommonClothingActivity),
  new ServerBadge(CLOTHING_ACTIVITY_MOON_CLOUD, DyTailor),
];
