import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import { freePrice } from '#features/packs/ad/filmPacks';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { kitHooks } from '#kit/hooks';
import type { Pack, PackPayment } from '#kit/view/pack';
import { CmdPayType } from '#protocol/net';
import { DyLimitBuyGiftProxy } from '../DyLimitBuyGiftProxy';
import type { DyLimitBuyGiftVO } from '../DyLimitBuyGiftVO';
import { GiftPage, GiftType, type LimitBuyGift } from '../LimitBuyGiftRules';

const { format } = StringUtil;

/** Returns the price of a pack, and the request that buys the pack. */
function createPayment(gift: LimitBuyGift, activityId: string): PackPayment & Pick<Pack, 'asks'> {
  const { re } = DyLimitBuyGiftProxy;
  const { refId, productId, type, cost } = gift;
  const buy = (count: number) => re.sendLimitBuyGiftBuy(activityId, refId, count);
  if (type === GiftType.free) return { price: freePrice(gift), buy };
  if (type === GiftType.things) {
    const items = ItemUtils.design2itemList(cost).slice(0, 1);
    const isDear = items[0]?.itemRefId === eCURRENCY_INITIAL_TYPE.DIAMONDS;
    return { price: { items }, asks: isDear ? 'whether' : 'howMany', buy };
  }
  return { price: { product: productId, payType: CmdPayType.LimitBuyGiftActivityType, refId } };
}

/** Creates a pack's list entry, which sells the pack or, after the purchase, lets the player claim daily rewards. */
export function createGiftPack(gift: LimitBuyGift, record: DyLimitBuyGiftVO): Pack {
  const { activity, activityId } = record;
  const { refId, name, reward, limitCount, clientPage, rewardDay, vipLevel } = gift;
  const left = Math.max(0, limitCount - record.getBuyCount(refId));
  const days = record.getDayCount(gift);
  const rewards = ItemUtils.design2itemList(reward);
  if (days > 0)
    return {
      name,
      rewards,
      // If `watchAd` is set, a daily reward costs a rewarded video. After the last allowed purchase, it's free.
      price: left > 0 && gift.watchAd > 0 && kitHooks.hasFilms() ? 'ad' : 'claim',
      note: format(Language.giftDays, days),
      ...(!record.getCanGet(refId) && { locked: activity.endsToday ? Language.restByMail : Language.m239 }),
      buy: () => DyLimitBuyGiftProxy.re.sendLimitBuyGiftActivityDayReward(activityId, refId),
    };
  const forVip = clientPage === GiftPage.monthly && vipLevel > 0 ? format(Language.w22, vipLevel) : '';
  return {
    name,
    ...(clientPage !== GiftPage.limited && { title: `${name}(${left}/${limitCount})` }),
    rewards,
    left,
    note: forVip || (rewardDay > 0 && left > 0 ? format(Language.zz89, rewardDay) : ''),
    ...(forVip && GlobalData.player.vipLevel < vipLevel && { locked: forVip }),
    ...createPayment(gift, activityId),
  };
}
