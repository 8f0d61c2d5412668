import { bool, enumOf, int32, int64, message, optional, repeated, required, string } from '../message';
import { CmdItemVO } from './items';
import { CmdMyRankDataInfo, CmdRankDataInfo } from './ranks';
import type { TaskState } from './tasks';

/** Requests the player's progress in the Double Seventh Festival. */
export class CmdDoubleSeventhFestivalInfoReqMsg extends message({
  activityId: required(1, string),
}) {}

/** Claims or buys the festival's gift for a day. */
export class CmdDoubleSeventhFestivalLoginRewardReqMsg extends message({
  activityId: required(1, string),
  refId: required(2, int32),
  /** True to buy the gift of a day on which the player didn't log in. */
  lost: required(3, bool),
}) {}

/** Claims a day's extra gift, for players with the festival's paid gift list. */
export class CmdDoubleSeventhFestivalInvestmentRewardReqMsg extends message({
  activityId: required(1, string),
  refId: required(2, int32),
}) {}

/** Claims a reward for real-money payments during the festival. */
export class CmdDoubleSeventhFestivalChargeRewardReqMsg extends message({
  activityId: required(1, string),
  refId: required(2, int32),
}) {}

/** Claims the reward of a festival task. The task also fills the festival's progress bar. */
export class CmdDoubleSeventhFestivalTaskRewardReqMsg extends message({
  activityId: required(1, string),
  refId: required(2, int32),
}) {}

/** Claims a reward of the festival's progress bar. */
export class CmdDoubleSeventhFestivalProgressRewardReqMsg extends message({
  activityId: required(1, string),
  refId: required(2, int32),
}) {}

/** Saves that the player has opened a page of the festival, to hide the page's badge. */
export class CmdDoubleSeventhFestivalRedPointUpdateReqMsg extends message({
  activityId: required(1, string),
  /** 1 for login gifts, 2 for the paid gift list, 3 for payment rewards, 4 for tasks. */
  index: required(2, int32),
}) {}

/** Requests the player's progress at the fair, a limited-time activity with several pages. */
export class CmdCyclicityActivityInfoReqMsg extends message({
  activityId: required(1, string),
}) {}

/** Claims or buys a sign-in reward of the fair. */
export class CmdCyclicityActivityTakeLoginRewardReqMsg extends message({
  activityId: required(1, string),
  /** Number of login days that the reward is for. */
  days: required(2, int32),
  /** True to buy the reward of a missed day. */
  lost: required(3, bool),
}) {}

/** Buys goods in the shop of the fair for items. */
export class CmdCyclicityActivityShopBuyReqMsg extends message({
  activityId: required(1, string),
  refId: required(2, int32),
}) {}

/** Draws prizes in the lottery of the fair. */
export class CmdCyclicityActivitySummonReqMsg extends message({
  activityId: optional(1, string),
  /** Number of draws: 1 or 10. */
  count: optional(2, int32),
}) {}

/** Claims the reward of a task of the fair. */
export class CmdCyclicityActivityTakeTaskRewardReqMsg extends message({
  activityId: required(1, string),
  refId: required(2, int32),
}) {}

/** Claims the reward for a certain number of lottery draws at the fair. */
export class CmdCyclicityActivityTakeProgressRewardReqMsg extends message({
  activityId: required(1, string),
  refId: required(2, int32),
}) {}

/** Claims the reward for the player's rank by lottery draws at the fair. */
export class CmdCyclicityActivityTakeRankRewardReqMsg extends message({
  activityId: required(1, string),
  type: required(2, int32),
}) {}

/** Requests the current goods in the shop of the fair, or pays for new ones. */
export class CmdCyclicityActivityShopRefreshReqMsg extends message({
  activityId: required(1, string),
  /** True to pay for new goods before the shop period ends. */
  cost: required(2, bool),
}) {}

/** Requests the ranking of players by lottery draws at the fair. */
export class CmdCyclicityActivityRankReqMsg extends message({
  activityId: required(1, string),
  type: required(2, int32),
}) {}

/** Saves that the player has opened a page of the fair, to hide the page's badge. */
export class CmdCyclicityActivityRedPointUpdateReqMsg extends message({
  activityId: required(1, string),
  type: required(2, int32),
}) {}

/** Buys tokens of the fair, which lottery draws cost. */
export class CmdCyclicityActivityBuyItemReqMsg extends message({
  activityId: optional(1, string),
  count: optional(2, int32),
}) {}

/** Claims a day's reward of the fair's paid investment plan. */
export class CmdCyclicityActivityTakeInvestmentRewardReqMsg extends message({
  activityId: required(1, string),
  refId: required(2, int32),
}) {}

/** Claims a reward for real-money payments during the fair. */
export class CmdCyclicityActivityTakeChargeRewardReqMsg extends message({
  activityId: required(1, string),
  refId: required(2, int32),
}) {}

/** Draws prizes in the treasure lottery of the fair. Never sent by this client. */
export class CmdCyclicityActivityTreasureReqMsg extends message({
  activityId: optional(1, string),
  count: optional(2, int32),
}) {}

/** Requests the history of the fair's treasure lottery. Unused. */
export class CmdCyclityActivityTreasureHistoryReqMsg extends message({
  activityId: required(1, string),
}) {}

/** Unused. */
export class CmdCyclicityActivityTreasureExitReqMsg extends message({}) {}

/** Exchanges tokens of the fair for items. */
export class CmdCyclicityActivityCollectExchangeReqMsg extends message({
  activityId: optional(1, string),
  refId: optional(2, int32),
  count: optional(3, int32),
}) {}

/** Reports that the player has opened the exchange page of the fair. */
export class CmdCyclicityActivityCollectEnterReqMsg extends message({
  activityId: required(1, string),
}) {}

/** Response with the player's payments, tasks, login days and claimed rewards. */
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

/** Page of the festival that the player has opened. */
export class CmdDoubleSeventhFestivalFirstRedPoint extends message({
  index: optional(1, int32),
  value: optional(2, int32),
}) {}

/** Day on which the player has logged in during the festival. */
export class CmdDoubleSeventhFestivalLoginInfo extends message({
  /** Day of the festival, counted from 1. */
  days: optional(1, int32),
  takeReward: optional(2, bool),
}) {}

/** Progress of a festival task. */
export class CmdDoubleSeventhFestivalTaskInfo extends message({
  taskRefId: optional(1, int32),
  state: optional(2, enumOf<typeof TaskState>()),
  progress: optional(3, int64),
}) {}

/** Response with a day's gift that the player has claimed or bought at the Double Seventh Festival. */
export class CmdDoubleSeventhFestivalLoginRewardRspMsg extends message({
  info: optional(1, () => CmdDoubleSeventhFestivalLoginInfo),
  reward: repeated(2, () => CmdItemVO),
}) {}

/** Response with a day's extra gift from the paid gift list of the Double Seventh Festival. */
export class CmdDoubleSeventhFestivalInvestmentRewardRspMsg extends message({
  refId: optional(1, int32),
  reward: repeated(2, () => CmdItemVO),
}) {}

/** Response with a reward for real-money payments during the Double Seventh Festival. */
export class CmdDoubleSeventhFestivalChargeRewardRspMsg extends message({
  refId: optional(1, int32),
  reward: repeated(2, () => CmdItemVO),
}) {}

/** Response with the reward, the task's new state, and the progress bar's value. */
export class CmdDoubleSeventhFestivalTaskRewardRspMsg extends message({
  task: optional(1, () => CmdDoubleSeventhFestivalTaskInfo),
  progress: optional(2, int64),
  reward: repeated(3, () => CmdItemVO),
}) {}

/** Response with a reward from the progress bar of the Double Seventh Festival. */
export class CmdDoubleSeventhFestivalProgressRewardRspMsg extends message({
  refId: optional(1, int32),
  reward: repeated(2, () => CmdItemVO),
}) {}

/** The player has made progress in festival tasks. */
export class CmdDoubleSeventhFestivalTaskUpdateBC extends message({
  activityId: optional(1, string),
  task: repeated(2, () => CmdDoubleSeventhFestivalTaskInfo),
  progress: optional(3, int64),
}) {}

/** The player has bought the festival's gift list with real money. */
export class CmdDoubleSeventhFestivalBuyBC extends message({
  activityId: optional(1, string),
}) {}

/** The player has paid real money, which counts for rewards of the festival. */
export class CmdDoubleSeventhFestivalChargeUpdateBC extends message({
  activityId: optional(1, string),
  cumulativeVipExp: optional(2, int64),
}) {}

/** Response with the player's progress on all pages of the fair. */
export class CmdCyclicityActivityInfoRspMsg extends message({
  activityId: optional(1, string),
  /** Number of the player's lottery draws. */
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

/** Item on the exchange page of the fair, with the number of exchanges. */
export class CmdCyclicityActivityCollectInfo extends message({
  refId: optional(1, int32),
  count: optional(2, int32),
}) {}

/** Page of the fair that the player has opened. */
export class CmdCyclicityActivityRedPoint extends message({
  type: optional(1, int32),
  value: optional(2, int32),
}) {}

/** Whether the player has claimed the rank reward of a page of the fair. */
export class CmdCyclicityActivityRankRewardInfo extends message({
  type: optional(1, int32),
  rankReward: optional(2, bool),
}) {}

/** Progress of a task of the fair. */
export class CmdCyclicityActivityTaskInfo extends message({
  taskRefId: optional(1, int32),
  state: optional(2, enumOf<typeof TaskState>()),
  progress: optional(3, int64),
}) {}

/** Goods in the shop of the fair. */
export class CmdCyclicityActivityShopItem extends message({
  refId: optional(1, int32),
  buy: optional(2, bool),
}) {}

/** Response with the reward, the number of login days, and all claimed sign-in rewards. */
export class CmdCyclicityActivityTakeLoginRewardRspMsg extends message({
  loginDays: optional(1, int32),
  loginReward: repeated(2, int32),
  reward: repeated(3, () => CmdItemVO),
}) {}

/** Response with the goods that the player has bought in the shop of the fair. */
export class CmdCyclicityActivityShopBuyRspMsg extends message({
  shopItem: optional(1, () => CmdCyclicityActivityShopItem),
  reward: repeated(2, () => CmdItemVO),
}) {}

/** Response with the prizes, and with the number of all draws so far. */
export class CmdCyclicityActivitySummonRspMsg extends message({
  reward: repeated(1, () => CmdItemVO),
  progress: optional(2, int64),
}) {}

/** Response with the reward of a task of the fair, and the task's new state. */
export class CmdCyclicityActivityTakeTaskRewardRspMsg extends message({
  task: optional(1, () => CmdCyclicityActivityTaskInfo),
  reward: repeated(2, () => CmdItemVO),
}) {}

/** The player has made progress in tasks of the fair. */
export class CmdCyclicityActivityTaskUpdateBC extends message({
  task: repeated(1, () => CmdCyclicityActivityTaskInfo),
}) {}

/** Response with the reward, and with the ids of all claimed rewards for draws. */
export class CmdCyclicityActivityTakeProgressRewardRspMsg extends message({
  progressReward: repeated(1, int32),
  reward: repeated(2, () => CmdItemVO),
}) {}

/** Response with the reward for the player's rank by lottery draws at the fair. */
export class CmdCyclicityActivityTakeRankRewardRspMsg extends message({
  type: optional(1, int32),
  reward: repeated(2, () => CmdItemVO),
}) {}

/** The player has bought goods in the shop of the fair with real money. */
export class CmdCyclicityActivityBuyBC extends message({
  shopItem: optional(1, () => CmdCyclicityActivityShopItem),
  reward: repeated(2, () => CmdItemVO),
}) {}

/** Response with the current goods. */
export class CmdCyclicityActivityShopRefreshRspMsg extends message({
  shopItem: repeated(1, () => CmdCyclicityActivityShopItem),
}) {}

/** Response with the ranking, and with the player's rank. */
export class CmdCyclicityActivityRankRspMsg extends message({
  rankInfos: repeated(1, () => CmdRankDataInfo),
  /** Contains the rank -1 if the player is unranked: for 0, the client shows a claim button. */
  myRank: optional(2, () => CmdMyRankDataInfo),
}) {}

/** Response after saving that the player has opened a page of the fair, which hides the page's badge. */
export class CmdCyclicityActivityRedPointUpdateRspMsg extends message({}) {}

/** Response after the player has bought tokens for the lottery of the fair. */
export class CmdCyclicityActivityBuyItemRspMsg extends message({}) {}

/** Response with the reward, and with the ids of all claimed rewards of the plan. */
export class CmdCyclicityActivityTakeInvestmentRewardRspMsg extends message({
  investmentReward: repeated(1, int32),
  reward: repeated(2, () => CmdItemVO),
}) {}

/** The player has bought the investment plan of the fair with real money. */
export class CmdCyclicityActivityTakeInvestmentBuyBC extends message({
  reward: repeated(1, () => CmdItemVO),
}) {}

/** The player has paid real money, which counts for rewards of the fair. */
export class CmdCyclicityActivityChargeUpdateBC extends message({
  chargeVipExp: optional(1, int32),
}) {}

/** Response with the reward, and with the ids of all claimed payment rewards. */
export class CmdCyclicityActivityTakeChargeRewardRspMsg extends message({
  chargeReward: repeated(1, int32),
  reward: repeated(2, () => CmdItemVO),
}) {}

/** Response with the prizes, the lucky points, and the time of the last free draw. */
export class CmdCyclicityActivityTreasureRspMsg extends message({
  lastFreeTreasureTime: optional(1, int64),
  luckyPoints: optional(2, int32),
  reward: repeated(3, () => CmdItemVO),
}) {}

/** Unused. */
export class CmdCyclityActivityTreasureHistoryRspMsg extends message({}) {}

/** History of the fair's treasure lottery. Ignored by this client. */
export class CmdCyclityActivityTreasureHistoryBC extends message({}) {}

/** Unused. */
export class CyclityActivityTreasureHistory extends message({}) {}

/** Unused. */
export class CmdCyclicityActivityTreasureExitRspMsg extends message({}) {}

/** Response with the items, and with the new number of exchanges. */
export class CmdCyclicityActivityCollectExchangeRspMsg extends message({
  collectInfo: optional(1, () => CmdCyclicityActivityCollectInfo),
  reward: repeated(2, () => CmdItemVO),
}) {}

/** Empty response to the report that the player has opened the exchange page of the fair. */
export class CmdCyclicityActivityCollectEnterRspMsg extends message({}) {}

/** A new day has begun, which changes the player's progress at the fair. */
export class CmdCyclicityActivityInfoBC extends message({
  info: optional(1, () => CmdCyclicityActivityInfoRspMsg),
}) {}

/** Response after saving that the player has opened a page of the festival, which hides its badge. */
export class CmdDoubleSeventhFestivalRedPointUpdateRspMsg extends message({}) {}
