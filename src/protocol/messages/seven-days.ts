import { bool, enumOf, int32, int64, message, optional, repeated, required, string } from '../message';
import type { CmdEnumActivityType } from './activities';
import { CmdItemVO } from './items';
import { CmdCommonTaskInfo, type TaskState } from './tasks';

/** Number of purchases of a gift pack in the activity of the player's first seven days. */
export class SevenDayGiftInfo extends message({
  refId: optional(1, int32),
  buyCount: optional(2, int32),
}) {}

/** Requests the player's state in the carnival, a seven-day activity. */
export class CmdSevenHappyInfoReqMsg extends message({
  activityId: required(1, string),
}) {}

/** Response with the player's tasks, payments, purchases and exchanges in the seven-day carnival. */
export class CmdSevenHappyInfoRspMsg extends message({
  accumulativeChargeInfos: repeated(1, () => CmdAccumulativeChargeInfo),
  exchangeInfos: repeated(2, () => CmdSevenHappyExchangeInfo),
  shopItemInfos: repeated(3, () => CmdSevenHappyShopItemInfo),
  taskInfos: repeated(4, () => CmdSevenHappyTaskInfo),
  receivedChargeReward: repeated(5, string),
}) {}

/** Number of times that the player has used a token exchange of the carnival. */
export class CmdSevenHappyExchangeInfo extends message({
  refId: optional(1, int32),
  exchangeCount: optional(2, int32),
}) {}

/** State and progress of a carnival task. */
export class CmdSevenHappyTaskInfo extends message({
  taskRefId: optional(1, int32),
  state: optional(2, enumOf<typeof TaskState>()),
  progress: optional(3, int64),
}) {}

/** Number of purchases of a carnival pack. */
export class CmdSevenHappyShopItemInfo extends message({
  refId: optional(1, int32),
  buyCount: optional(2, int32),
}) {}

/** Real money that the player has paid on one day of the carnival. */
export class CmdAccumulativeChargeInfo extends message({
  /** Day of the carnival, from 1 on. */
  days: optional(1, int32),
  accumulativeCharge: optional(2, int32),
}) {}

/** Claims a carnival reward for the amount paid on one day. */
export class CmdSevenHappyTakeChargeRewardReqMsg extends message({
  activityId: required(1, string),
  /** Day and required amount, such as "1_60". */
  refId: required(2, string),
}) {}

/** Response with a carnival reward for the amount that the player has paid on one day. */
export class CmdSevenHappyTakeChargeRewardRspMsg extends message({
  receivedChargeReward: repeated(1, string),
  reward: repeated(2, () => CmdItemVO),
}) {}

/** Claims the reward of a carnival task. */
export class CmdSevenHappyTakeTaskRewardReqMsg extends message({
  activityId: required(1, string),
  taskRefId: required(2, int32),
}) {}

/** Response with the reward of a carnival task. */
export class CmdSevenHappyTakeTaskRewardRspMsg extends message({
  taskInfos: optional(1, () => CmdSevenHappyTaskInfo),
  reward: repeated(2, () => CmdItemVO),
}) {}

/** Buys a carnival pack. */
export class CmdSevenHappyBuyShopItemReqMsg extends message({
  activityId: optional(1, string),
  refId: optional(2, int32),
  count: optional(3, int32),
}) {}

/** Response with the contents of a carnival pack, and the number of purchases. */
export class CmdSevenHappyBuyShopItemRspMsg extends message({
  shopItemInfos: optional(1, () => CmdSevenHappyShopItemInfo),
  reward: repeated(2, () => CmdItemVO),
}) {}

/** Exchanges carnival tokens for goods. */
export class CmdSevenHappyExchangeReqMsg extends message({
  activityId: optional(1, string),
  refId: optional(2, int32),
  count: optional(3, int32),
}) {}

/** Response with the goods that the player has received in exchange for carnival tokens. */
export class CmdSevenHappyExchangeRspMsg extends message({
  exchangeInfos: optional(1, () => CmdSevenHappyExchangeInfo),
  reward: repeated(2, () => CmdItemVO),
}) {}

/** The player's progress in carnival tasks has changed. */
export class CmdSevenHappyTaskUpdateBC extends message({
  taskInfos: repeated(1, () => CmdSevenHappyTaskInfo),
}) {}

/** The amount that the player has paid on the current day of the carnival has changed. */
export class CmdSevenHappyChargeUpdateBC extends message({
  accumulativeChargeInfo: optional(1, () => CmdAccumulativeChargeInfo),
}) {}

/** Requests the tasks, packs and point rewards of the player's first seven days. */
export class CmdSevenDayActivityInfoReqMsg extends message({
  activityId: required(1, string),
}) {}

/** Response with the tasks, bought packs and claimed point rewards of the player's first seven days. */
export class CmdSevenDayActivityInfoRspMsg extends message({
  purchasedGift: repeated(1, () => SevenDayGiftInfo),
  ignoreTips: optional(2, bool),
  tasks: repeated(3, () => CmdCommonTaskInfo),
  activeReward: repeated(4, int32),
}) {}

/** Buys a gift pack in the activity of the player's first seven days. */
export class CmdSevenDayActivityPurchaseGiftReqMsg extends message({
  activityId: required(1, string),
  refId: required(2, int32),
}) {}

/** Response with the contents of a gift pack from the activity of the player's first seven days. */
export class CmdSevenDayActivityPurchaseGiftRspMsg extends message({
  purchasedGift: repeated(1, () => SevenDayGiftInfo),
  reward: repeated(2, () => CmdItemVO),
}) {}

/** The progress in tasks of the player's first seven days has changed. */
export class CmdSevenDayActivityTaskBC extends message({
  tasks: repeated(1, () => CmdCommonTaskInfo),
}) {}

/** Saves the `ignoreTips` flag for the activity of the player's first seven days. */
export class CmdSevenDayActivityVipTipsReqMsg extends message({
  activityId: required(1, string),
  ignoreTips: required(2, bool),
}) {}

/** Response with the saved `ignoreTips` flag for the activity of the player's first seven days. */
export class CmdSevenDayActivityVipTipsRspMsg extends message({
  ignoreTips: optional(1, bool),
}) {}

/** Claims the reward of a task of the player's first seven days. */
export class CmdSevenDayActivityTaskRewardReqMsg extends message({
  activityId: required(1, string),
  refId: required(2, int32),
}) {}

/** Response with the reward of a task of the player's first seven days. */
export class CmdSevenDayActivityTaskRewardRspMsg extends message({
  task: optional(1, () => CmdCommonTaskInfo),
  reward: repeated(2, () => CmdItemVO),
}) {}

/** Claims a reward for the activity points of the player's first seven days. */
export class CmdSevenDayActivityActiveRewardReqMsg extends message({
  activityId: required(1, string),
  refId: required(2, int32),
}) {}

/** Response with a reward for the activity points of the player's first seven days. */
export class CmdSevenDayActivityActiveRewardRspMsg extends message({
  activeReward: repeated(1, int32),
  reward: repeated(2, () => CmdItemVO),
}) {}

/** Requests the gifts for the first seven days on which the player logs in. */
export class CmdSevenDaySignInfoReqMsg extends message({}) {}

/** Response with the player's number of login days, and the gifts claimed for the first seven. */
export class CmdSevenDaySignInfoRspMsg extends message({
  /** Number of days with a login; 8 after all seven days are over. */
  cumulativeLoginDays: optional(1, int32),
  receivedRefId: repeated(2, int32),
}) {}

/** Claims the gift for one of the first seven days with a login. */
export class CmdSevenDaySignReqMsg extends message({
  refId: optional(1, int32),
}) {}

/** Response with the gift for one of the first seven days on which the player has logged in. */
export class CmdSevenDaySignRspMsg extends message({
  receivedRefId: repeated(1, int32),
  reward: repeated(2, () => CmdItemVO),
}) {}

/** Requests the player's progress in the activity that rewards payments on consecutive days. */
export class CmdSignInRechargeInfoReqMsg extends message({
  activityId: optional(1, string),
  type: optional(2, enumOf<typeof CmdEnumActivityType>()),
}) {}

/** Response with the number of consecutive days with payments, and the rewards claimed for them. */
export class CmdSignInRechargeInfoRspMsg extends message({
  activityId: optional(1, string),
  info: optional(2, () => CmdSignInRechargeInfo),
}) {}

/** The number of consecutive days on which the player has paid has changed. */
export class CmdSignInRechargeBC extends message({
  activityId: optional(1, string),
  info: optional(2, () => CmdSignInRechargeInfo),
}) {}

/** Claims a reward for payments on consecutive days. */
export class CmdSignInCountRewardReqMsg extends message({
  refId: required(1, int32),
  type: required(2, int32),
  activityId: required(3, string),
}) {}

/** Response with a reward for payments on consecutive days. */
export class CmdSignInCountRewardRspMsg extends message({
  activityId: optional(1, string),
  info: optional(2, () => CmdSignInRechargeInfo),
  reward: repeated(3, () => CmdItemVO),
}) {}

/** Requests the player's progress in the monthly sign-in. */
export class CmdMonthSignInInfoReqMsg extends message({}) {}

/** Response with the monthly sign-in. All ids refer to days in `monthSignInRef`. */
export class CmdMonthSignInInfoRspMsg extends message({
  /** Last day that the player can sign, counted by calendar. */
  progressRefId: optional(1, int32),
  /** Day that today's free sign-in signs or has signed. Earlier than the calendar after missed days. */
  todayRefId: optional(2, int32),
  /** Last signed day; 0 for none. */
  currRefId: optional(3, int32),
  signIn: optional(4, bool),
  /** Second gift of the day: 0 locked, 1 can be claimed, 2 claimed. */
  signInAgain: optional(5, int32),
}) {}

/** Signs in for a day of the month, or claims the second gift of the day. */
export class CmdMonthSignInReqMsg extends message({
  /** 1 free sign-in, 2 sign-in for a missed day at a price, 3 second gift of the day. */
  type: optional(1, int32),
}) {}

/** Response with the gift for signing in for a day of the month, or with the second gift of the day. */
export class CmdMonthSignInRspMsg extends message({
  type: optional(1, int32),
  reward: repeated(2, () => CmdItemVO),
}) {}

/** Requests the weekend gifts that the player has claimed. */
export class CmdWeekendRewardInfoReqMsg extends message({}) {}

/** Claims today's weekend gift. */
export class CmdWeekendRewardTakeReqMsg extends message({
  /** 1 Saturday, 2 Sunday, 3 Monday. */
  sort: optional(1, int32),
}) {}

/** Progress in the activity that rewards payments on consecutive days. */
export class CmdSignInRechargeInfo extends message({
  continuityDays: optional(1, int32),
  rewardedCountIds: repeated(2, int32),
}) {}

/** A payment has unlocked the second sign-in gift of the day. */
export class CmdMonthSignInAgainBC extends message({}) {}

/** Response with the gifts that the player has claimed this weekend. */
export class CmdWeekendRewardInfoRspMsg extends message({
  rewardId: repeated(1, int32),
  /** Number of the weekend since the server opened, from 1 on. */
  round: optional(2, int32),
}) {}

/** Response with today's weekend gift. */
export class CmdWeekendRewardTakeRspMsg extends message({
  rewardId: repeated(1, int32),
  reward: repeated(2, () => CmdItemVO),
}) {}
