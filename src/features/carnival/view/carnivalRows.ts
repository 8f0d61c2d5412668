import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import { eGetWayType } from '#framework/jump/eGetWayType';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { NamedClaim } from '#kit/cell/ClaimRow';
import type { Pack } from '#kit/view/pack';
import { type CarnivalCharge, chargeKey, chargeState } from '../CarnivalRules';
import { type Carnival, SevenHappyProxy } from '../SevenHappyProxy';

/** 1 is the day on which it opened. */
export const todayIn = ({ activity }: Carnival): number => TimerUtils.getStartDay(activity.openTime);

/** Nothing more can be done or bought; what was reached can still be claimed. */
export const isOver = ({ activity }: Carnival): boolean => activity.endTime <= TimerUtils.serverTime;

const paidOn = ({ paid }: Carnival, day: number): number => paid.get(day)?.accumulativeCharge ?? 0;

export const stateOf = (record: Carnival, row: CarnivalCharge) =>
  chargeState(row, { today: todayIn(record), paid: paidOn(record, row.days), taken: record.taken });

/** What paying brings on a day; a gift is free. */
export function chargeClaim(record: Carnival, row: CarnivalCharge): NamedClaim {
  const state = stateOf(record, row);
  const isMissed = state === 'missed';
  const { activityId } = record.activity;
  return {
    label: row.targetCharge ? StringUtil.format(Language.y154, row.targetChargeShow) : Language.giftOfDay,
    state: isMissed ? 'open' : state,
    now: paidOn(record, row.days),
    goal: row.targetCharge,
    rewards: ItemUtils.design2itemList(row.reward),
    ...(isMissed ? { openLabel: Language.missed } : { openLabel: Language.p202, way: eGetWayType.RECHARGE_DIAMOND }),
    take: () => SevenHappyProxy.re.sendCmdSevenHappyTakeChargeRewardReqMsg(activityId, chargeKey(row)),
  };
}

type Goods = Carnival['goods'][number];

export const leftOf = ({ bought }: Carnival, { refId, canPayCount }: Goods): number =>
  Math.max(0, canPayCount - (bought.get(refId)?.buyCount ?? 0));

export function packOf(record: Carnival, goods: Goods): Pack {
  const { refId, name, reward, realPrice, vipLevel } = goods;
  const forVip = GlobalData.player.vipLevel < vipLevel ? StringUtil.format(Language.w22, vipLevel) : '';
  const locked = isOver(record) ? Language.p181 : forVip;
  return {
    name,
    rewards: ItemUtils.design2itemList(reward),
    price: { items: ItemUtils.design2itemList(realPrice) },
    left: leftOf(record, goods),
    limit: Language.p650,
    asks: 'whether',
    ...(locked && { locked, note: locked }),
    buy: () => SevenHappyProxy.re.sendCmdSevenHappyBuyShopItemReqMsg(record.activity.activityId, refId, 1),
  };
}
