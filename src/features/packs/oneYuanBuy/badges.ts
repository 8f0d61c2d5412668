import { badges } from '#data/redpoint/badges';
import { EFnId } from '#framework/enums/EFnId';
import { CmdCode } from '#protocol/codes';
import { DyOneYuanBuyProxy } from './DyOneYuanBuyProxy';

const { DynamicOneYuanBuyInfoList, DynamicOneYuanBuyReward, DynamicOneYuanBuyRewardBc } = CmdCode;

/** Codes of the messages about cheap packs after which the view and the badges are refreshed. */
export const ONE_YUAN_MESSAGES = [
  DynamicOneYuanBuyInfoList,
  DynamicOneYuanBuyReward,
  DynamicOneYuanBuyRewardBc,
] as const;

/** Badges of the activities with cheap packs and of the recharge view, lit while the player can claim a free pack. */
export const dyOneYuanBuyCtrl = badges({
  fnId: EFnId.dyOneYuanBuy,
  within: EFnId.diamondsRecharge,
  on: [...ONE_YUAN_MESSAGES, 'ACTIVITY_KNOWN'],
  lights: {
    '': () => DyOneYuanBuyProxy.re.records.lights((one) => one.hasRedPoint()),
  },
});
