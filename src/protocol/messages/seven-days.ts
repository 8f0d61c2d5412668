import { bool, enumOf, int32, int64, message, optional, repeated, required, string } from '../message';
import type { CmdEnumActivityType } from './activities';
import { CmdItemVO } from './items';
import { CmdCommonTaskInfo, type TaskState } from './tasks';

export class SevenDayGiftInfo extends message({
  refId: optional(1, int32),
  buyCount: optional(2, int32),
}) {}

export class CmdSevenHappyInfoReqMsg extends message({
  activityId: required(1, string),
}) {}

export class CmdSevenHappyInfoRspMsg extends message({
  accumulativeChargeInfos: repeated(1, () => CmdAccumulativeChargeInfo),
  exchangeInfos: repeated(2, () => CmdSevenHappyExchangeInfo),
  shopItemInfos: repeated(3, () => CmdSevenHappyShopItemInfo),
  taskInfos: repeated(4, () => CmdSevenHappyTaskInfo),
  receivedChargeReward: repeated(5, string),
}) {}

export class CmdSevenHappyExchangeInfo extends message({
  refId: optional(1, int32),
  exchangeCount: optional(2, int32),
}) {}

export class CmdSevenHappyTaskInfo extends message({
  taskRefId: optional(1, int32),
  state: optional(2, enumOf<typeof TaskState>()),
  progress: optional(3, int64),
}) {}

export class CmdSevenHappyShopItemInfo extends message({
  refId: optional(1, int32),
  buyCount: optional(2, int32),
}) {}

export class CmdAccumulativeChargeInfo extends message({
  days: optional(1, int32),
  accumulativeCharge: optional(2, int32),
}) {}

export class CmdSevenHappyTakeChargeRewardReqMsg extends message({
  activityId: required(1, string),
  refId: required(2, string),
}) {}

export class CmdSevenHappyTakeChargeRewardRspMsg extends message({
  receivedChargeReward: repeated(1, string),
  reward: repeated(2, () => CmdItemVO),
}) {}

export class CmdSevenHappyTakeTaskRewardReqMsg extends message({
  activityId: required(1, string),
  taskRefId: required(2, int32),
}) {}

export class CmdSevenHappyTakeTaskRewardRspMsg extends message({
  taskInfos: optional(1, () => CmdSevenHappyTaskInfo),
  reward: repeated(2, () => CmdItemVO),
}) {}

export class CmdSevenHappyBuyShopItemReqMsg extends message({
  activityId: optional(1, string),
  refId: optional(2, int32),
  count: optional(3, int32),
}) {}

export class CmdSevenHappyBuyShopItemRspMsg extends message({
  shopItemInfos: optional(1, () => CmdSevenHappyShopItemInfo),
  reward: repeated(2, () => CmdItemVO),
}) {}

export class CmdSevenHappyExchangeReqMsg extends message({
  activityId: optional(1, string),
  refId: optional(2, int32),
  count: optional(3, int32),
}) {}

export class CmdSevenHappyExchangeRspMsg extends message({
  exchangeInfos: optional(1, () => CmdSevenHappyExchangeInfo),
  reward: repeated(2, () => CmdItemVO),
}) {}

export class CmdSevenHappyTaskUpdateBC extends message({
  taskInfos: repeated(1, () => CmdSevenHappyTaskInfo),
}) {}

export class CmdSevenHappyChargeUpdateBC extends message({
  accumulativeChargeInfo: optional(1, () => CmdAccumulativeChargeInfo),
}) {}

export class CmdSevenDayActivityInfoReqMsg extends message({
  activityId: required(1, string),
}) {}

export class CmdSevenDayActivityInfoRspMsg extends message({
  purchasedGift: repeated(1, () => SevenDayGiftInfo),
  ignoreTips: optional(2, bool),
  tasks: repeated(3, () => CmdCommonTaskInfo),
  activeReward: repeated(4, int32),
}) {}

export class CmdSevenDayActivityPurchaseGiftReqMsg extends message({
  activityId: required(1, string),
  refId: required(2, int32),
}) {}

export class CmdSevenDayActivityPurchaseGiftRspMsg extends message({
  purchasedGift: repeated(1, () => SevenDayGiftInfo),
  reward: repeated(2, () => CmdItemVO),
}) {}

export class CmdSevenDayActivityTaskBC extends message({
  tasks: repeated(1, () => CmdCommonTaskInfo),
}) {}

export class CmdSevenDayActivityVipTipsReqMsg extends message({
  activityId: required(1, string),
  ignoreTips: required(2, bool),
}) {}

export class CmdSevenDayActivityVipTipsRspMsg extends message({
  ignoreTips: optional(1, bool),
}) {}

export class CmdSevenDayActivityTaskRewardReqMsg extends message({
  activityId: required(1, string),
  refId: required(2, int32),
}) {}

export class CmdSevenDayActivityTaskRewardRspMsg extends message({
  task: optional(1, () => CmdCommonTaskInfo),
  reward: repeated(2, () => CmdItemVO),
}) {}

export class CmdSevenDayActivityActiveRewardReqMsg extends message({
  activityId: required(1, string),
  refId: required(2, int32),
}) {}

export class CmdSevenDayActivityActiveRewardRspMsg extends message({
  activeReward: repeated(1, int32),
  reward: repeated(2, () => CmdItemVO),
}) {}

export class CmdSevenDaySignInfoReqMsg extends message({}) {}

export class CmdSevenDaySignInfoRspMsg extends message({
  cumulativeLoginDays: optional(1, int32),
  receivedRefId: repeated(2, int32),
}) {}

export class CmdSevenDaySignReqMsg extends message({
  refId: optional(1, int32),
}) {}

export class CmdSevenDaySignRspMsg extends message({
  receivedRefId: repeated(1, int32),
  reward: repeated(2, () => CmdItemVO),
}) {}

export class CmdSignInRechargeInfoReqMsg extends message({
  activityId: optional(1, string),
  type: optional(2, enumOf<typeof CmdEnumActivityType>()),
}) {}

export class CmdSignInRechargeInfoRspMsg extends message({
  activityId: optional(1, string),
  info: optional(2, () => CmdSignInRechargeInfo),
}) {}

export class CmdSignInRechargeBC extends message({
  activityId: optional(1, string),
  info: optional(2, () => CmdSignInRechargeInfo),
}) {}

export class CmdSignInCountRewardReqMsg extends message({
  refId: required(1, int32),
  type: required(2, int32),
  activityId: required(3, string),
}) {}

export class CmdSignInCountRewardRspMsg extends message({
  activityId: optional(1, string),
  info: optional(2, () => CmdSignInRechargeInfo),
  reward: repeated(3, () => CmdItemVO),
}) {}

export class CmdMonthSignInInfoReqMsg extends message({}) {}

export class CmdMonthSignInInfoRspMsg extends message({
  progressRefId: optional(1, int32),
  todayRefId: optional(2, int32),
  currRefId: optional(3, int32),
  signIn: optional(4, bool),
  signInAgain: optional(5, int32),
}) {}

export class CmdMonthSignInReqMsg extends message({
  type: optional(1, int32),
}) {}

export class CmdMonthSignInRspMsg extends message({
  type: optional(1, int32),
  reward: repeated(2, () => CmdItemVO),
}) {}

export class CmdWeekendRewardInfoReqMsg extends message({}) {}

export class CmdWeekendRewardTakeReqMsg extends message({
  sort: optional(1, int32),
}) {}

export class CmdSignInRechargeInfo extends message({
  continuityDays: optional(1, int32),
  rewardedCountIds: repeated(2, int32),
}) {}

export class CmdMonthSignInAgainBC extends message({}) {}

export class CmdWeekendRewardInfoRspMsg extends message({
  rewardId: repeated(1, int32),
  round: optional(2, int32),
}) {}

export class CmdWeekendRewardTakeRspMsg extends message({
  rewardId: repeated(1, int32),
  reward: repeated(2, () => CmdItemVO),
}) {}
