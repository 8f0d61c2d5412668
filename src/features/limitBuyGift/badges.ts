import { badges } from '#data/redpoint/badges';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { EFnId } from '#framework/enums/EFnId';
import { CmdCode } from '#protocol/codes';
import { DyLimitBuyGiftProxy } from './DyLimitBuyGiftProxy';

const { LimitBuyGiftActivityInfo, LimitBuyGiftActivityBuy, LimitBuyGiftActivityBuyBc } = CmdCode;

export const LIMIT_GIFT_NEWS = [
  ...[LimitBuyGiftActivityInfo, LimitBuyGiftActivityBuy, LimitBuyGiftActivityBuyBc],
  CmdCode.LimitBuyGiftActivityDayReward,
] as const;

/** By activity: something is free, or the reward of a day waits. They hang below what is sold for real money. */
export const dyLimitBuyGiftCtrl = badges({
  fnId: EFnId.dyLimitBuyGift,
  below: () => RPPathMgr.p2(RPPathMgr.prePath(EFnId.diamondsRecharge), RPPathMgr.fnId(EFnId.dyLimitBuyGift)),
  on: LIMIT_GIFT_NEWS,
  lights: {
    '': () => DyLimitBuyGiftProxy.re.activityMap.lights((one) => one.hasRedPoint()),
  },
});
