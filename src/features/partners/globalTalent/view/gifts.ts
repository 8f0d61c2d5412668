import { ItemUtils, type Tap } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { GlobalData } from '#data/player/GlobalData';
import { ActivityCopyPriceRefMgr } from '#data/ref/tables/CommonRefs';
import type { Node } from '#engine/Node';
import type { PointerEvent } from '#engine/Stage';
import { markup, type TextLike } from '#engine/text/markup';
import { CommonAlertPurLogic } from '#features/payments/vip/CommonAlertPurLogic';
import { VipProxy } from '#features/payments/vip/VipProxy';
import { VipLevelRefMgr } from '#features/payments/vip/VipRefs';
import { eActivityCopyPrice } from '#framework/enums/activities';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { UIHelper } from '#kit/UIHelper';
import { submit } from '#kit/view/tap';
import { GlobalTalentProxy } from '../GlobalTalentProxy';
import { GlobalTalentLevelRefMgr } from '../GlobalTalentRefs';

const { POSTCARD } = eCURRENCY_INITIAL_TYPE;

export const postcardCount = (): number => ItemUtils.getResItemNum(POSTCARD);
/** Number of gifts that a friend still accepts from the player today. */
export const giftsLeftFor = (talent: number): number => GlobalTalentProxy.re.getTalent(talent)?.giftVO?.giftCount ?? 0;

/** Number of gifts (`strength` in messages) that a friend accepts per day at the current friendship level. */
export function strengthLimit(talent: number): number {
  const level = GlobalTalentProxy.re.getTalent(talent)?.levelVO?.level ?? 1;
  return GlobalTalentLevelRefMgr.it.getGlobalTalentLevelRefById(level, talent)?.strengthLimit ?? 0;
}

export const giftsLeftText = (talent: number): string =>
  StringUtil.format(Language.w3, giftsLeftFor(talent), strengthLimit(talent));

/** Lets the player buy postcards, which are the price of gifts to friends. Purchases per day are limited. */
export function btnBuyClickHandler(tap: PointerEvent): void {
  const { count: left, cost } = VipProxy.re.getModuleLeftBuyCount(POSTCARD);
  if (left <= 0) gameHooks.showTips(Language.p434);
  else if (ItemUtils.checkAndShowConsumeEnoughWithLog(cost, tap)) new CommonAlertPurLogic().onClickAdd(POSTCARD, tap);
}

/** Gives a friend (`talent`) a gift for a postcard. Offers postcards to buy if the player has none. */
export function give(tap: PointerEvent, talent: number): void {
  if (postcardCount() > 0) void submit(tap.currentTarget, () => GlobalTalentProxy.re.sendGlobalTalentGift(talent));
  else btnBuyClickHandler(tap);
}

type Question = (price: ItemVO, left: number) => TextLike;

/** Text that asks whether to pay for one more gift today. */
export const extraGiftQuestion: Question = ({ count, itemName }) =>
  `${Language.p222}${count}${itemName}${Language.y119}`;
/** Text that asks whether to pay for one more gift, and says how many more the player can buy today. */
export const extraGiftLimitQuestion: Question = ({ count, itemName }, left) =>
  markup`${StringUtil.format(Language.p428, `${count}${itemName}`)}<br/>${Language.y95}${left}`;

/** Sells the right to give a friend one more gift today, after a confirmation. */
export function buyExtraGift(control: Node, talent: number, question: Question, tap: Tap = null): void {
  const bought = GlobalTalentProxy.re.getTalent(talent)?.giftVO?.buyGiftCount ?? 0;
  const row = ActivityCopyPriceRefMgr.it.getActivityCopyPriceRefOfTimeAndType(
    bought + 1,
    eActivityCopyPrice.globalTalentStrength,
  );
  const [price] = ItemUtils.design2itemList(row?.cost);
  if (!price || !ItemUtils.checkAndShowConsumeEnoughWithLog([price], tap)) return;
  const most = VipLevelRefMgr.it.getVipLevelRefById(GlobalData.player.vipLevel)?.globalTalentBuyLimit ?? 0;
  if (bought >= most) gameHooks.showTips(Language.Lang.l11);
  else
    UIHelper.showConfirmView(
      question(price, most - bought),
      () => void submit(control, () => GlobalTalentProxy.re.sendGlobalTalentBuyGiftStrength(talent)),
    );
}
