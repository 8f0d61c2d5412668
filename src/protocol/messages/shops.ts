import { bool, enumOf, int32, int64, message, optional, repeated, required, string } from '../message';
import { CmdItemVO } from './items';
import type { TaskState } from './tasks';

export enum CmdShareType {
  DailyShare = 1,
  NewGetShare = 2,
  FriendShare = 3,
}

export class CmdChargeGiftVO extends message({}) {}

export class CmdLimitRewardInfoVO extends message({}) {}

export class CmdAdRewardVO extends message({
  refId: optional(1, int32),
  dailyCount: optional(2, int32),
  lastReward: optional(3, int64),
}) {}

export class CmdAdRewardInfoReqMsg extends message({}) {}

export class CmdAdRewardInfoRspMsg extends message({
  list: repeated(1, () => CmdAdRewardVO),
}) {}

export class CmdAdRewardWatchReqMsg extends message({
  refId: required(1, int32),
}) {}

export class CmdAdRewardWatchRspMsg extends message({
  vo: optional(1, () => CmdAdRewardVO),
  reward: repeated(2, () => CmdItemVO),
}) {}

export class CmdAdRewardBC extends message({
  vo: optional(1, () => CmdAdRewardVO),
}) {}

export class CmdAdInfoReqMsg extends message({}) {}

export class CmdAdInfoRspMsg extends message({
  count: optional(1, int32),
  rewardCount: repeated(2, int32),
}) {}

export class CmdAdWatchReqMsg extends message({}) {}

export class CmdAdWatchRspMsg extends message({
  count: optional(1, int32),
  reward: repeated(2, () => CmdItemVO),
}) {}

export class CmdAdGetRewardReqMsg extends message({
  countRefId: optional(1, int32),
}) {}

export class CmdAdGetRewardRspMsg extends message({
  countRefId: optional(1, int32),
  reward: repeated(2, () => CmdItemVO),
}) {}

export class CmdBindingGiftReqMsg extends message({}) {}

export class CmdBindingGiftRspMsg extends message({}) {}

export class CmdBindingGiftTakeRewardReqMsg extends message({}) {}

export class CmdBindingGiftTakeRewardRspMsg extends message({
  reward: repeated(1, () => CmdItemVO),
}) {}

export class CmdCdKeyGiftInfoReqMsg extends message({}) {}

export class CmdCdKeyGiftInfoRspMsg extends message({
  infos: repeated(1, () => CmdCdKeyGiftInfo),
}) {}

export class CmdCdKeyGiftOpenReqMsg extends message({
  uuid: optional(1, string),
}) {}

export class CmdCdKeyGiftOpenRspMsg extends message({
  info: optional(1, () => CmdCdKeyGiftInfo),
  uuid: optional(2, string),
  rewards: repeated(3, () => CmdItemVO),
}) {}

export class CmdSelectShopInfoReqMsg extends message({
  activityId: required(1, string),
}) {}

export class CmdSelectShopConfirmReqMsg extends message({
  activityId: required(1, string),
  refId: required(2, int32),
  items: repeated(3, () => CmdSelectItem),
}) {}

export class CmdSelectShopInfoRspMsg extends message({
  activityId: optional(1, string),
  infos: repeated(2, () => CmdSelectShopInfo),
}) {}

export class CmdSelectShopInfo extends message({
  refId: optional(1, int32),
  buyCount: optional(2, int32),
  items: repeated(3, () => CmdSelectItem),
}) {}

export class CmdSelectItem extends message({
  index: optional(1, int32),
  shopItemRefId: optional(2, int32),
}) {}

export class CmdSelectShopConfirmRspMsg extends message({
  info: optional(1, () => CmdSelectShopInfo),
}) {}

export class CmdSelectShopBuyBC extends message({
  info: optional(1, () => CmdSelectShopInfo),
  reward: repeated(2, () => CmdItemVO),
}) {}

export class CmdLimitBuyGiftActivityInfoReqMsg extends message({
  activityId: required(1, string),
}) {}

export class CmdLimitBuyGiftActivityBuyReqMsg extends message({
  activityId: required(1, string),
  refId: required(2, int32),
  buyCount: required(3, int32),
}) {}

export class CmdLimitBuyGiftActivityDayRewardReqMsg extends message({
  activityId: required(1, string),
  refId: required(2, int32),
}) {}

export class CmdLimitGiftInfoReqMsg extends message({}) {}

export class CmdLimitGiftCheckItemEnoughGiftReqMsg extends message({
  itemRefId: required(1, int32),
}) {}

export class CmdLimitGiftCheckReqMsg extends message({
  refId: repeated(2, int32),
}) {}

export class CmdLimitGiftBuyReqMsg extends message({
  refId: required(1, int32),
}) {}

export class CmdLimitBenefitsVO extends message({
  refId: optional(1, int32),
  count: optional(2, int32),
}) {}

export class CmdLimitBuyGiftActivityInfo extends message({
  refId: optional(1, int32),
  buyCount: optional(2, int32),
}) {}

export class CmdLimitBuyGiftActivityDayRewardInfo extends message({
  refId: optional(1, int32),
  buyTime: optional(2, int64),
  rewardDays: optional(3, int32),
}) {}

export class CmdLimitGiftVO extends message({
  refId: optional(1, int32),
  endTime: optional(2, int64),
  status: optional(3, bool),
}) {}

export class CmdLimitBenefitsInfoRspMsg extends message({
  infos: repeated(1, () => CmdLimitBenefitsVO),
}) {}

export class CmdLimitBenefitsBuyRspMsg extends message({
  info: optional(1, () => CmdLimitBenefitsVO),
  rewards: repeated(2, () => CmdItemVO),
}) {}

export class CmdLimitBenefitsPurchaseBC extends message({
  info: optional(1, () => CmdLimitBenefitsVO),
  rewards: repeated(2, () => CmdItemVO),
}) {}

export class CmdLimitBuyGiftActivityInfoRspMsg extends message({
  giftInfo: repeated(1, () => CmdLimitBuyGiftActivityInfo),
  dayInfo: repeated(2, () => CmdLimitBuyGiftActivityDayRewardInfo),
}) {}

export class CmdLimitBuyGiftActivityBuyRspMsg extends message({
  reward: repeated(1, () => CmdItemVO),
  giftInfo: optional(2, () => CmdLimitBuyGiftActivityInfo),
  dayInfo: optional(3, () => CmdLimitBuyGiftActivityDayRewardInfo),
}) {}

export class CmdLimitBuyGiftActivityBuyBC extends message({
  activityId: optional(1, string),
  reward: repeated(2, () => CmdItemVO),
  giftInfo: optional(3, () => CmdLimitBuyGiftActivityInfo),
  dayInfo: optional(4, () => CmdLimitBuyGiftActivityDayRewardInfo),
}) {}

export class CmdLimitBuyGiftActivityDayRewardRspMsg extends message({
  reward: repeated(1, () => CmdItemVO),
  giftInfo: optional(2, () => CmdLimitBuyGiftActivityInfo),
  dayInfo: optional(3, () => CmdLimitBuyGiftActivityDayRewardInfo),
}) {}

export class CmdLimitGiftInfoRspMsg extends message({
  gifts: repeated(1, () => CmdLimitGiftVO),
}) {}

export class CmdLimitGiftBC extends message({
  gift: optional(1, () => CmdLimitGiftVO),
}) {}

export class CmdLimitGiftBuyRspMsg extends message({
  rewards: repeated(1, () => CmdItemVO),
}) {}

export class CmdNewHandGiftInfoReqMsg extends message({}) {}

export class CmdNewHandGiftInfo extends message({
  refId: optional(1, int32),
  isBuy: optional(2, bool),
  startTime: optional(3, int64),
}) {}

export class CmdNewHandGiftInfoRspMsg extends message({
  infos: repeated(1, () => CmdNewHandGiftInfo),
}) {}

export class CmdNewHandGiftActiveBC extends message({
  infos: repeated(1, () => CmdNewHandGiftInfo),
}) {}

export class CmdNewHandGiftBuyBC extends message({
  info: optional(1, () => CmdNewHandGiftInfo),
  reward: repeated(2, () => CmdItemVO),
}) {}

export class CmdRetrieveInfoReqMsg extends message({}) {}

export class CmdRetrieveInfoRspMsg extends message({
  list: repeated(1, () => RetrieveVO),
}) {}

export class CmdRetrieveGetReqMsg extends message({}) {}

export class CmdRetrieveGetRspMsg extends message({
  rewards: repeated(1, () => CmdItemVO),
}) {}

export class RetrieveVO extends message({
  refId: optional(1, int32),
  days: optional(2, int32),
  rewards: repeated(3, () => CmdItemVO),
}) {}

export class CmdShareInfoReqMsg extends message({}) {}

export class CmdShareInfoRspMsg extends message({
  infos: repeated(1, () => CmdShareVO),
  tasks: repeated(2, () => CmdShareTaskVO),
  inviter: optional(3, () => CmdSharePlayerVO),
  invitees: repeated(4, () => CmdSharePlayerVO),
  dailyInviteCount: optional(5, int32),
  InvitationCode: optional(6, string),
}) {}

export class CmdShareReqMsg extends message({
  type: optional(1, enumOf<typeof CmdShareType>()),
}) {}

export class CmdShareRspMsg extends message({
  info: optional(1, () => CmdShareVO),
  reward: repeated(2, () => CmdItemVO),
}) {}

export class CmdShareUpdateBC extends message({
  infos: repeated(1, () => CmdSharePlayerVO),
  tasks: repeated(2, () => CmdShareTaskVO),
  dailyInviteCount: optional(3, int32),
}) {}

export class CmdShareTaskRewardReqMsg extends message({
  taskRefId: required(1, int32),
}) {}

export class CmdShareTaskRewardRspMsg extends message({
  task: optional(1, () => CmdShareTaskVO),
  reward: repeated(2, () => CmdItemVO),
}) {}

export class CmdShareInvitationCodeReqMsg extends message({
  InvitationCode: required(6, string),
}) {}

export class CmdShareInvitationCodeRspMsg extends message({
  playerId: optional(1, int32),
}) {}

export class CmdShareInvitationBindingReqMsg extends message({
  shareInfo: required(1, string),
  targetId: required(2, int32),
}) {}

export class CmdShareInvitationBindingRspMsg extends message({
  reward: repeated(1, () => CmdItemVO),
}) {}

export class CmdShareTaskVO extends message({
  refId: optional(1, int32),
  count: optional(2, int32),
  state: optional(3, enumOf<typeof TaskState>()),
}) {}

export class CmdShareVO extends message({
  type: optional(1, enumOf<typeof CmdShareType>()),
  count: optional(2, int32),
  lastShareTime: optional(3, int64),
}) {}

export class CmdSharePlayerVO extends message({
  playerId: optional(1, int32),
  serverId: optional(2, int32),
  nickname: optional(3, string),
  avatar: optional(4, int32),
  avatarFrame: optional(5, int32),
  identityRefId: optional(6, int32),
  level: optional(7, int32),
  vipLevel: optional(8, int32),
  makeMoneySpeed: optional(9, int64),
  selfServer: optional(10, bool),
}) {}

export class CmdShopInfoReqMsg extends message({
  shopId: required(1, int32),
}) {}

export class CmdShopInfoRspMsg extends message({
  shopId: optional(1, int32),
  item: repeated(2, () => CmdShopItemVO),
  refreshInfo: optional(3, () => CmdShopRefreshInfo),
}) {}

export class CmdShopPurchaseItemReqMsg extends message({
  shopId: optional(1, int32),
  shopItemRefId: optional(2, int32),
  count: optional(3, int32),
}) {}

export class CmdShopPurchaseItemRspMsg extends message({
  shopId: optional(1, int32),
  item: optional(2, () => CmdShopItemVO),
  reward: repeated(3, () => CmdItemVO),
}) {}

export class CmdShopRefreshReqMsg extends message({
  shopId: optional(1, int32),
}) {}

export class CmdShopRefreshRspMsg extends message({
  shopId: optional(1, int32),
  item: repeated(2, () => CmdShopItemVO),
  refreshInfo: optional(3, () => CmdShopRefreshInfo),
}) {}

export class CmdWxRewardInfoReqMsg extends message({}) {}

export class CmdWxRewardReqMsg extends message({
  rewardId: optional(1, int32),
}) {}

export class CmdZeroBuyInfoReqMsg extends message({}) {}

export class CmdZeroBuyReqMsg extends message({
  refId: optional(1, int32),
}) {}

export class CmdZeroBuyReturnRewardReqMsg extends message({
  refId: optional(1, int32),
}) {}

export class CmdZeroBuyDailyRewardReqMsg extends message({
  refId: optional(1, int32),
  day: optional(2, int32),
}) {}

export class CmdCdKeyGiftInfo extends message({
  uuid: optional(1, string),
  cdkey: optional(2, string),
}) {}

export class CmdLimitBenefitsInfoReqMsg extends message({
  activityId: optional(1, string),
}) {}

export class CmdLimitBenefitsBuyReqMsg extends message({
  activityId: optional(1, string),
  refId: optional(2, int32),
  count: optional(3, int32),
}) {}

export class CmdLimitGiftCheckItemEnoughGiftRspMsg extends message({}) {}

export class CmdLimitGiftCheckRspMsg extends message({}) {}

export class CmdShopRefreshCount extends message({
  type: optional(1, int32),
  refreshCount: optional(2, int32),
}) {}

export class CmdShopRefreshInfo extends message({
  freeRefreshCount: optional(1, int32),
  info: repeated(2, () => CmdShopRefreshCount),
}) {}

export class CmdShopItemVO extends message({
  shopItemRefId: optional(1, int32),
  purchaseTimes: optional(2, int32),
  discount: optional(3, int32),
}) {}

export class CmdWxRewardInfoRspMsg extends message({
  rewardId: repeated(1, int32),
}) {}

export class CmdWxRewardRspMsg extends message({
  rewardId: optional(1, int32),
  reward: repeated(2, () => CmdItemVO),
}) {}

export class CmdZeroBuyInfo extends message({
  refId: optional(1, int32),
  buyTime: optional(2, int64),
  receivedReturnReward: optional(3, bool),
  dailyRewardDays: repeated(4, int32),
}) {}

export class CmdZeroBuyInfoRspMsg extends message({
  info: repeated(1, () => CmdZeroBuyInfo),
}) {}

export class CmdZeroBuyRspMsg extends message({
  info: optional(1, () => CmdZeroBuyInfo),
  reward: repeated(2, () => CmdItemVO),
}) {}

export class CmdZeroBuyReturnRewardRspMsg extends message({
  info: optional(1, () => CmdZeroBuyInfo),
  reward: repeated(2, () => CmdItemVO),
}) {}

export class CmdZeroBuyDailyRewardRspMsg extends message({
  info: optional(1, () => CmdZeroBuyInfo),
  reward: repeated(2, () => CmdItemVO),
}) {}
