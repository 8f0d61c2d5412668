import { bool, enumOf, int32, int64, message, optional, repeated, required, string } from '../message';
import { CmdItemVO } from './items';
import { CmdMyRankDataInfo, CmdRankDataInfo } from './ranks';
import type { TaskState } from './tasks';

export class CmdDoubleSeventhFestivalInfoReqMsg extends message({
  activityId: required(1, string),
}) {}

export class CmdDoubleSeventhFestivalLoginRewardReqMsg extends message({
  activityId: required(1, string),
  refId: required(2, int32),
  lost: required(3, bool),
}) {}

export class CmdDoubleSeventhFestivalInvestmentRewardReqMsg extends message({
  activityId: required(1, string),
  refId: required(2, int32),
}) {}

export class CmdDoubleSeventhFestivalChargeRewardReqMsg extends message({
  activityId: required(1, string),
  refId: required(2, int32),
}) {}

export class CmdDoubleSeventhFestivalTaskRewardReqMsg extends message({
  activityId: required(1, string),
  refId: required(2, int32),
}) {}

export class CmdDoubleSeventhFestivalProgressRewardReqMsg extends message({
  activityId: required(1, string),
  refId: required(2, int32),
}) {}

export class CmdDoubleSeventhFestivalRedPointUpdateReqMsg extends message({
  activityId: required(1, string),
  index: required(2, int32),
}) {}

export class CmdCyclicityActivityInfoReqMsg extends message({
  activityId: required(1, string),
}) {}

export class CmdCyclicityActivityTakeLoginRewardReqMsg extends message({
  activityId: required(1, string),
  days: required(2, int32),
  lost: required(3, bool),
}) {}

export class CmdCyclicityActivityShopBuyReqMsg extends message({
  activityId: required(1, string),
  refId: required(2, int32),
}) {}

export class CmdCyclicityActivitySummonReqMsg extends message({
  activityId: optional(1, string),
  count: optional(2, int32),
}) {}

export class CmdCyclicityActivityTakeTaskRewardReqMsg extends message({
  activityId: required(1, string),
  refId: required(2, int32),
}) {}

export class CmdCyclicityActivityTakeProgressRewardReqMsg extends message({
  activityId: required(1, string),
  refId: required(2, int32),
}) {}

export class CmdCyclicityActivityTakeRankRewardReqMsg extends message({
  activityId: required(1, string),
  type: required(2, int32),
}) {}

export class CmdCyclicityActivityShopRefreshReqMsg extends message({
  activityId: required(1, string),
  cost: required(2, bool),
}) {}

export class CmdCyclicityActivityRankReqMsg extends message({
  activityId: required(1, string),
  type: required(2, int32),
}) {}

export class CmdCyclicityActivityRedPointUpdateReqMsg extends message({
  activityId: required(1, string),
  type: required(2, int32),
}) {}

export class CmdCyclicityActivityBuyItemReqMsg extends message({
  activityId: optional(1, string),
  count: optional(2, int32),
}) {}

export class CmdCyclicityActivityTakeInvestmentRewardReqMsg extends message({
  activityId: required(1, string),
  refId: required(2, int32),
}) {}

export class CmdCyclicityActivityTakeChargeRewardReqMsg extends message({
  activityId: required(1, string),
  refId: required(2, int32),
}) {}

export class CmdCyclicityActivityTreasureReqMsg extends message({
  activityId: optional(1, string),
  count: optional(2, int32),
}) {}

export class CmdCyclityActivityTreasureHistoryReqMsg extends message({
  activityId: required(1, string),
}) {}

export class CmdCyclicityActivityTreasureExitReqMsg extends message({}) {}

export class CmdCyclicityActivityCollectExchangeReqMsg extends message({
  activityId: optional(1, string),
  refId: optional(2, int32),
  count: optional(3, int32),
}) {}

export class CmdCyclicityActivityCollectEnterReqMsg extends message({
  activityId: required(1, string),
}) {}

export class CmdDoubleSeventhFestivalInfoRspMsg extends message({
  activityId: optional(1, string),
  buyInvestment: optional(2, bool),
  cumulativeVipExp: optional(3, int64),
  progress: optional(4, int64),
  investmentReward: repeated(5, int32),
  cumulativeChargeReward: repeated(6, int32),
  progressReward: repeated(7, int32),
  task: repeated(8, () => CmdDoubleSeventhFestivalTaskInfo),
  info: repeated(9, () => CmdDoubleSeventhFestivalLoginInfo),
  firstRedPoint: repeated(10, () => CmdDoubleSeventhFestivalFirstRedPoint),
}) {}

export class CmdDoubleSeventhFestivalFirstRedPoint extends message({
  index: optional(1, int32),
  value: optional(2, int32),
}) {}

export class CmdDoubleSeventhFestivalLoginInfo extends message({
  days: optional(1, int32),
  takeReward: optional(2, bool),
}) {}

export class CmdDoubleSeventhFestivalTaskInfo extends message({
  taskRefId: optional(1, int32),
  state: optional(2, enumOf<typeof TaskState>()),
  progress: optional(3, int64),
}) {}

export class CmdDoubleSeventhFestivalLoginRewardRspMsg extends message({
  info: optional(1, () => CmdDoubleSeventhFestivalLoginInfo),
  reward: repeated(2, () => CmdItemVO),
}) {}

export class CmdDoubleSeventhFestivalInvestmentRewardRspMsg extends message({
  refId: optional(1, int32),
  reward: repeated(2, () => CmdItemVO),
}) {}

export class CmdDoubleSeventhFestivalChargeRewardRspMsg extends message({
  refId: optional(1, int32),
  reward: repeated(2, () => CmdItemVO),
}) {}

export class CmdDoubleSeventhFestivalTaskRewardRspMsg extends message({
  task: optional(1, () => CmdDoubleSeventhFestivalTaskInfo),
  progress: optional(2, int64),
  reward: repeated(3, () => CmdItemVO),
}) {}

export class CmdDoubleSeventhFestivalProgressRewardRspMsg extends message({
  refId: optional(1, int32),
  reward: repeated(2, () => CmdItemVO),
}) {}

export class CmdDoubleSeventhFestivalTaskUpdateBC extends message({
  activityId: optional(1, string),
  task: repeated(2, () => CmdDoubleSeventhFestivalTaskInfo),
  progress: optional(3, int64),
}) {}

export class CmdDoubleSeventhFestivalBuyBC extends message({
  activityId: optional(1, string),
}) {}

export class CmdDoubleSeventhFestivalChargeUpdateBC extends message({
  activityId: optional(1, string),
  cumulativeVipExp: optional(2, int64),
}) {}

export class CmdCyclicityActivityInfoRspMsg extends message({
  activityId: optional(1, string),
  progress: optional(2, int64),
  loginDays: optional(3, int32),
  loginReward: repeated(4, int32),
  progressReward: repeated(5, int32),
  rankReward: repeated(6, () => CmdCyclicityActivityRankRewardInfo),
  shopItem: repeated(7, () => CmdCyclicityActivityShopItem),
  task: repeated(8, () => CmdCyclicityActivityTaskInfo),
  redPoint: repeated(9, () => CmdCyclicityActivityRedPoint),
  buyInvestment: optional(10, bool),
  investmentReward: repeated(11, int32),
  chargeVipExp: optional(12, int32),
  chargeReward: repeated(13, int32),
  luckyPoints: optional(14, int32),
  lastFreeTreasureTime: optional(15, int64),
  collectInfo: repeated(16, () => CmdCyclicityActivityCollectInfo),
}) {}

export class CmdCyclicityActivityCollectInfo extends message({
  refId: optional(1, int32),
  count: optional(2, int32),
}) {}

export class CmdCyclicityActivityRedPoint extends message({
  type: optional(1, int32),
  value: optional(2, int32),
}) {}

export class CmdCyclicityActivityRankRewardInfo extends message({
  type: optional(1, int32),
  rankReward: optional(2, bool),
}) {}

export class CmdCyclicityActivityTaskInfo extends message({
  taskRefId: optional(1, int32),
  state: optional(2, enumOf<typeof TaskState>()),
  progress: optional(3, int64),
}) {}

export class CmdCyclicityActivityShopItem extends message({
  refId: optional(1, int32),
  buy: optional(2, bool),
}) {}

export class CmdCyclicityActivityTakeLoginRewardRspMsg extends message({
  loginDays: optional(1, int32),
  loginReward: repeated(2, int32),
  reward: repeated(3, () => CmdItemVO),
}) {}

export class CmdCyclicityActivityShopBuyRspMsg extends message({
  shopItem: optional(1, () => CmdCyclicityActivityShopItem),
  reward: repeated(2, () => CmdItemVO),
}) {}

export class CmdCyclicityActivitySummonRspMsg extends message({
  reward: repeated(1, () => CmdItemVO),
  progress: optional(2, int64),
}) {}

export class CmdCyclicityActivityTakeTaskRewardRspMsg extends message({
  task: optional(1, () => CmdCyclicityActivityTaskInfo),
  reward: repeated(2, () => CmdItemVO),
}) {}

export class CmdCyclicityActivityTaskUpdateBC extends message({
  task: repeated(1, () => CmdCyclicityActivityTaskInfo),
}) {}

export class CmdCyclicityActivityTakeProgressRewardRspMsg extends message({
  progressReward: repeated(1, int32),
  reward: repeated(2, () => CmdItemVO),
}) {}

export class CmdCyclicityActivityTakeRankRewardRspMsg extends message({
  type: optional(1, int32),
  reward: repeated(2, () => CmdItemVO),
}) {}

export class CmdCyclicityActivityBuyBC extends message({
  shopItem: optional(1, () => CmdCyclicityActivityShopItem),
  reward: repeated(2, () => CmdItemVO),
}) {}

export class CmdCyclicityActivityShopRefreshRspMsg extends message({
  shopItem: repeated(1, () => CmdCyclicityActivityShopItem),
}) {}

export class CmdCyclicityActivityRankRspMsg extends message({
  rankInfos: repeated(1, () => CmdRankDataInfo),
  myRank: optional(2, () => CmdMyRankDataInfo),
}) {}

export class CmdCyclicityActivityRedPointUpdateRspMsg extends message({}) {}

export class CmdCyclicityActivityBuyItemRspMsg extends message({}) {}

export class CmdCyclicityActivityTakeInvestmentRewardRspMsg extends message({
  investmentReward: repeated(1, int32),
  reward: repeated(2, () => CmdItemVO),
}) {}

export class CmdCyclicityActivityTakeInvestmentBuyBC extends message({
  reward: repeated(1, () => CmdItemVO),
}) {}

export class CmdCyclicityActivityChargeUpdateBC extends message({
  chargeVipExp: optional(1, int32),
}) {}

export class CmdCyclicityActivityTakeChargeRewardRspMsg extends message({
  chargeReward: repeated(1, int32),
  reward: repeated(2, () => CmdItemVO),
}) {}

export class CmdCyclicityActivityTreasureRspMsg extends message({
  lastFreeTreasureTime: optional(1, int64),
  luckyPoints: optional(2, int32),
  reward: repeated(3, () => CmdItemVO),
}) {}

export class CmdCyclityActivityTreasureHistoryRspMsg extends message({}) {}

export class CmdCyclityActivityTreasureHistoryBC extends message({}) {}

export class CyclityActivityTreasureHistory extends message({}) {}

export class CmdCyclicityActivityTreasureExitRspMsg extends message({}) {}

export class CmdCyclicityActivityCollectExchangeRspMsg extends message({
  collectInfo: optional(1, () => CmdCyclicityActivityCollectInfo),
  reward: repeated(2, () => CmdItemVO),
}) {}

export class CmdCyclicityActivityCollectEnterRspMsg extends message({}) {}

export class CmdCyclicityActivityInfoBC extends message({
  info: optional(1, () => CmdCyclicityActivityInfoRspMsg),
}) {}

export class CmdDoubleSeventhFestivalRedPointUpdateRspMsg extends message({}) {}
