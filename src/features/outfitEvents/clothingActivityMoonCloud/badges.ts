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
import { hasPointsForOutfit, type PointEventProxy, type PointEventRecord, uselessPointItem } from './PointEventProxy';
import { toPointGoal, toPointPack } from './PointEventRules';

const { ACTIVITY_ALL_REFRESH, ACTIVITY_ADD_UPDATE, ACTIVITY_KNOWN, ACTIVITY_REWARDING } = DynamicActivityNames;
const { COMMON_CLOTHING_ACTIVITY, CLOTHING_ACTIVITY_MOON_CLOUD } = eOpenRefId;
const { DyCommonClothingActivity, DyTailor } = CmdRedPointType;

const createPointEventBadges = (fnId: number, proxy: () => PointEventProxy) => {
  const isLit = (record: PointEventRecord | undefined, does: (record: PointEventRecord) => boolean): boolean =>
    !!record?.isKnown && does(record);
  const calls = (does: (record: PointEventRecord) => boolean) => () => isLit(proxy().records.ongoing, does);
  /** Creates a badge condition that also applies after the play phase, while the player can still claim rewards. */
  const pays = (does: (record: PointEventRecord) => boolean) => () => isLit(proxy().records.get(), does);
  return badges({
    fnId,
    on: [ACTIVITY_ALL_REFRESH, ACTIVITY_ADD_UPDATE, ACTIVITY_KNOWN, ACTIVITY_REWARDING, CmdCode.PlayerBc],
    bag: true,
    lights: {
      gift: pays(({ point, rewardRefId, rewards }) =>
        rewards.some((row) => goalState(toPointGoal(row), point, rewardRefId) === 'ready'),
      ),
      task: pays((event) => {
        const { activity, quests, taskInfo } = event;
        // Ignore tasks that are planned for days after the play phase: the task dialog doesn't list them.
        const last = Math.min(DyActivityUtils.getTaskCurrDays(activity), DyActivityUtils.getTaskTotalDays(activity));
        const due = quests.filter(({ days }) => days <= last);
        return taskInfo.calls(due, uselessPointItem(event, proxy().itemId));
      }),
      pack: calls((event) => {
        const useless = uselessPointItem(event, proxy().itemId);
        return hasFreePack(event.packs.map(toPointPack), { count: event.giftInfo.of, useless });
      }),
      item: pays((event) => !hasPointsForOutfit(event) && ItemUtils.getResItemNum(proxy().itemId) > 0),
    },
  });
};

export const commonClothingActivityClothingActivityCtrl = createPointEventBadges(
  COMMON_CLOTHING_ACTIVITY,
  () => CommonClothingActivityProxy.re,
);
export const clothingActivityMoonCloudCtrl = createPointEventBadges(
  CLOTHING_ACTIVITY_MOON_CLOUD,
  () => ClothingActivityMoonCloudProxy.re,
);
/** Badges in the main city for the two outfit events with points. The server switches them on and off. */
export const pointEventServerBadges = [
  new ServerBadge(COMMON_CLOTHING_ACTIVITY, DyCommonClothingActivity),
  new ServerBadge(CLOTHING_ACTIVITY_MOON_CLOUD, DyTailor),
];
