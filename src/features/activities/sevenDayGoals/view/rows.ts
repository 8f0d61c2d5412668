import { ItemUtils } from '#data/item/ItemUtils';
import { goalClaims } from '#features/activities/activity/goalClaims';
import { requiredPoints } from '#features/town/task/TaskProxy';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import type { NamedClaim } from '#kit/cell/ClaimRow';
import type { Pack } from '#kit/view/pack';
import { msUntilGoalsEnd, ownedGoalPoints, separateGoalPoints } from '../firstDays';
import { SevenDayActivityDyProxy, type SevenDayRecord } from '../SevenDayActivityDyProxy';

/** Creates the list rows of the rewards for points, with the player's progress. */
export function createPointRewardRows(): NamedClaim[] {
  const { re } = SevenDayActivityDyProxy;
  const record = re.records.get();
  if (!record) return [];
  const goals = record.points.map((row) => ({
    ...row,
    goal: requiredPoints(row),
    label: `${Language.p648}${requiredPoints(row)}`,
  }));
  return goalClaims(goals, {
    now: ownedGoalPoints(),
    taken: record.activeReward,
    openLabel: Language.p200,
    take: (refId) => re.sendCmdSevenDayActivityActiveRewardReqMsg(record.activity.activityId, refId),
  });
}

/** Gift pack that also grants activity points. */
export type PackWithPoints = Pack & {
  readonly score: number;
  /** Text with the original price; empty if there is none. */
  readonly before: string;
};

type GoalPack = SevenDayRecord['packs'][number];

export const packPurchasesLeft = (
  { purchasedGift }: SevenDayRecord,
  { sevenDayGoalShopRefId: id, canPayCount }: GoalPack,
): number => Math.max(0, canPayCount - purchasedGift.of(id));

/** Creates the list entry of a pack. Shows the goal points in its contents separately from the items. */
export function createPackWithPoints(record: SevenDayRecord, pack: GoalPack): PackWithPoints {
  const { sevenDayGoalShopRefId: id, name, reward, originalPrice, realPrice } = pack;
  const { re } = SevenDayActivityDyProxy;
  const [before] = ItemUtils.design2itemList(originalPrice);
  return {
    ...separateGoalPoints(ItemUtils.design2itemList(reward)),
    name,
    price: { items: ItemUtils.design2itemList(realPrice) },
    left: packPurchasesLeft(record, pack),
    limit: Language.p650,
    asks: 'whether',
    ...(msUntilGoalsEnd() <= 0 && { locked: Language.p181, note: Language.p181 }),
    before: before ? StringUtil.format(Language.priceBefore, `${before.count}${before.itemName}`) : '',
    buy: () => re.sendCmdSevenDayActivityPurchaseGiftReqMsg(record.activity.activityId, id),
  };
}
