import { ItemUtils } from '#data/item/ItemUtils';
import { Language } from '#framework/Language';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { Pack } from '#kit/view/pack';
import { CmdPayType } from '#protocol/net';
import type { DayTask } from '../activity/ActivityTasks';
import { type ClothesShow, ClothesShowProxy } from './ClothesShowProxy';
import { giftOf, isGiven } from './ClothesShowRules';

type Gift = ReturnType<typeof giftOf>;

const leftOf = ({ gift }: ClothesShow, { refId, most }: Gift): number => Math.max(0, most - gift.of(refId));
const isClaimable = (record: ClothesShow, gift: Gift): boolean =>
  leftOf(record, gift) > 0 && isGiven(gift, record.playerInfo?.vipExp ?? 0);

/** Some gift waits for a tap. */
export const hasGift = (record: ClothesShow): boolean => record.gifts.some((row) => isClaimable(record, giftOf(row)));

/** What can be had at once comes first, what is sold out last. */
export function giftRows(record: ClothesShow): Pack[] {
  const order = (gift: Gift): number => (leftOf(record, gift) === 0 ? 2 : isClaimable(record, gift) ? 0 : 1);
  return record.gifts
    .map(giftOf)
    .sort((a, b) => order(a) - order(b) || a.refId - b.refId)
    .map((gift) => packOf(record, gift));
}

function packOf(record: ClothesShow, gift: Gift): Pack {
  const { refId, name, reward, price, productId, vipExp } = gift;
  const { activityId, closeTime } = record.activity;
  const goods = {
    name,
    rewards: ItemUtils.design2itemList(reward),
    left: leftOf(record, gift),
    limit: Language.p650,
    ...(closeTime <= TimerUtils.serverTime && { locked: Language.p510 }),
  };
  if (productId > 0) return { ...goods, price: { product: productId, payType: CmdPayType.Clothes_Show, refId } };
  const buy = (): Promise<void> => ClothesShowProxy.re.sendClothesShowBuy(activityId, refId, 1);
  if (price) return { ...goods, price: { items: ItemUtils.design2itemList(price) }, asks: 'whether', buy };
  return { ...goods, price: vipExp > 0 ? { charge: vipExp, charged: record.playerInfo?.vipExp ?? 0 } : 'free', buy };
}

/** Its tasks are open on all days. */
export const questOf = ({ refId, typeDesc, ...row }: ClothesShow['quests'][number]): DayTask => ({
  ...row,
  sevenDayGoalTaskRefId: refId,
  desc: typeDesc,
  days: 1,
  type: 0,
});
