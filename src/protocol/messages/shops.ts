import { bool, enumOf, int32, int64, message, optional, repeated, required, string } from '../message';
import { CmdItemVO } from './items';
import type { TaskState } from './tasks';

export enum CmdShareType {
  DailyShare = 1,
  NewGetShare = 2,
  FriendShare = 3,
}

/** Unused. */
export class CmdChargeGiftVO extends message({}) {}

/** Unused. */
export class CmdLimitRewardInfoVO extends message({}) {}

/** The player's views of a rewarded video today. */
export class CmdAdRewardVO extends message({
  refId: optional(1, int32),
  dailyCount: optional(2, int32),
  /** Time of the last reward, in milliseconds since 1970; 0 for none. */
  lastReward: optional(3, int64),
}) {}

/** Requests how often and when the player has watched each rewarded video. */
export class CmdAdRewardInfoReqMsg extends message({}) {}

/** Response with the player's views of all rewarded videos. */
export class CmdAdRewardInfoRspMsg extends message({
  list: repeated(1, () => CmdAdRewardVO),
}) {}

/** Claims the reward after the player has watched a rewarded video. */
export class CmdAdRewardWatchReqMsg extends message({
  refId: required(1, int32),
}) {}

/** Response with the reward for a rewarded video, and today's number of views. */
export class CmdAdRewardWatchRspMsg extends message({
  vo: optional(1, () => CmdAdRewardVO),
  reward: repeated(2, () => CmdItemVO),
}) {}

/** The number of views or the cooldown of a rewarded video has changed. */
export class CmdAdRewardBC extends message({
  vo: optional(1, () => CmdAdRewardVO),
}) {}

/** Requests today's views of the rewarded videos that also count towards extra rewards. */
export class CmdAdInfoReqMsg extends message({}) {}

/** Response with the number of videos watched today, and the claimed extra rewards. */
export class CmdAdInfoRspMsg extends message({
  count: optional(1, int32),
  /** Numbers of videos for which the player has claimed the extra reward. */
  rewardCount: repeated(2, int32),
}) {}

/** Claims the gift for watching a video that also counts towards extra rewards. */
export class CmdAdWatchReqMsg extends message({}) {}

/** Response with the number of videos watched today, and the gift. */
export class CmdAdWatchRspMsg extends message({
  count: optional(1, int32),
  reward: repeated(2, () => CmdItemVO),
}) {}

/** Claims the extra reward for watching a certain number of videos on the same day. */
export class CmdAdGetRewardReqMsg extends message({
  /** Number of videos to watch for this reward. Also serves as the reward's id. */
  countRefId: optional(1, int32),
}) {}

/** Response with the extra reward for watching a certain number of videos on the same day. */
export class CmdAdGetRewardRspMsg extends message({
  countRefId: optional(1, int32),
  reward: repeated(2, () => CmdItemVO),
}) {}

/** Unused request about the reward for binding a guest account. */
export class CmdBindingGiftReqMsg extends message({}) {}

/** Unused response about the reward for binding a guest account. */
export class CmdBindingGiftRspMsg extends message({}) {}

/** Claims the reward for binding a guest account. Never sent by this client. */
export class CmdBindingGiftTakeRewardReqMsg extends message({}) {}

/** Response with the reward for binding a guest account. Never requested by this client. */
export class CmdBindingGiftTakeRewardRspMsg extends message({
  reward: repeated(1, () => CmdItemVO),
}) {}

/** Requests the gift codes that the player has revealed by opening gifts in the bag. */
export class CmdCdKeyGiftInfoReqMsg extends message({}) {}

/** Response with the revealed gift codes. */
export class CmdCdKeyGiftInfoRspMsg extends message({
  infos: repeated(1, () => CmdCdKeyGiftInfo),
}) {}

/** Opens a gift in the player's bag that contains a gift code or items. */
export class CmdCdKeyGiftOpenReqMsg extends message({
  uuid: optional(1, string),
}) {}

/** Response with the revealed gift code or, if the gift has none, with the items. */
export class CmdCdKeyGiftOpenRspMsg extends message({
  info: optional(1, () => CmdCdKeyGiftInfo),
  uuid: optional(2, string),
  rewards: repeated(3, () => CmdItemVO),
}) {}

/** Requests the player's purchases and selections in the shop for packs of selected items. */
export class CmdSelectShopInfoReqMsg extends message({
  activityId: required(1, string),
}) {}

/** Saves the items that the player has selected for a pack. */
export class CmdSelectShopConfirmReqMsg extends message({
  activityId: required(1, string),
  refId: required(2, int32),
  items: repeated(3, () => CmdSelectItem),
}) {}

/** Response with the purchases of each pack, and the items selected for the next one. */
export class CmdSelectShopInfoRspMsg extends message({
  activityId: optional(1, string),
  infos: repeated(2, () => CmdSelectShopInfo),
}) {}

/** Pack of items that the player selects, with the number of purchases. */
export class CmdSelectShopInfo extends message({
  refId: optional(1, int32),
  buyCount: optional(2, int32),
  items: repeated(3, () => CmdSelectItem),
}) {}

/** Item that the player has selected for a pack. */
export class CmdSelectItem extends message({
  /** Slot of the pack, counted from 0. */
  index: optional(1, int32),
  shopItemRefId: optional(2, int32),
}) {}

/** Response with the pack and the saved selection. */
export class CmdSelectShopConfirmRspMsg extends message({
  info: optional(1, () => CmdSelectShopInfo),
}) {}

/** The player has bought a pack of selected items with real money. */
export class CmdSelectShopBuyBC extends message({
  info: optional(1, () => CmdSelectShopInfo),
  reward: repeated(2, () => CmdItemVO),
}) {}

/** Requests the player's purchases in an activity that sells packs with a purchase limit. */
export class CmdLimitBuyGiftActivityInfoReqMsg extends message({
  activityId: required(1, string),
}) {}

/** Buys a pack with a purchase limit for items, or takes a free pack. */
export class CmdLimitBuyGiftActivityBuyReqMsg extends message({
  activityId: required(1, string),
  refId: required(2, int32),
  buyCount: required(3, int32),
}) {}

/** Claims the next daily reward of a bought pack. */
export class CmdLimitBuyGiftActivityDayRewardReqMsg extends message({
  activityId: required(1, string),
  refId: required(2, int32),
}) {}

/** Requests the limited-time packs that are on offer for the player. */
export class CmdLimitGiftInfoReqMsg extends message({}) {}

/** Reports that the player lacks an item, which can put a limited-time pack on offer. */
export class CmdLimitGiftCheckItemEnoughGiftReqMsg extends message({
  itemRefId: required(1, int32),
}) {}

/** Asks the server to put limited-time packs on offer that belong to a main task. */
export class CmdLimitGiftCheckReqMsg extends message({
  refId: repeated(2, int32),
}) {}

/** Buys a limited-time pack for items. Packs for real money are sold by payment requests. */
export class CmdLimitGiftBuyReqMsg extends message({
  refId: required(1, int32),
}) {}

/** Pack in the limited benefits activity, with the number of purchases. */
export class CmdLimitBenefitsVO extends message({
  refId: optional(1, int32),
  count: optional(2, int32),
}) {}

/** Pack with a purchase limit, with the number of purchases. */
export class CmdLimitBuyGiftActivityInfo extends message({
  refId: optional(1, int32),
  buyCount: optional(2, int32),
}) {}

/** State of a bought pack that pays its reward once a day for several days. */
export class CmdLimitBuyGiftActivityDayRewardInfo extends message({
  refId: optional(1, int32),
  /** Time of purchase in milliseconds since 1970; 0 after the last reward was claimed. */
  buyTime: optional(2, int64),
  /** Number of daily rewards that the player has claimed. */
  rewardDays: optional(3, int32),
}) {}

/** Limited-time pack that is on offer for the player. */
export class CmdLimitGiftVO extends message({
  refId: optional(1, int32),
  endTime: optional(2, int64),
  /** Whether the player has bought the pack. */
  status: optional(3, bool),
}) {}

/** Response with the packs that the player has bought in the limited benefits activity. */
export class CmdLimitBenefitsInfoRspMsg extends message({
  infos: repeated(1, () => CmdLimitBenefitsVO),
}) {}

/** Response with the contents of a pack from the limited benefits activity, and the number of purchases. */
export class CmdLimitBenefitsBuyRspMsg extends message({
  info: optional(1, () => CmdLimitBenefitsVO),
  rewards: repeated(2, () => CmdItemVO),
}) {}

/** The player has bought a pack of the limited benefits activity with real money. */
export class CmdLimitBenefitsPurchaseBC extends message({
  info: optional(1, () => CmdLimitBenefitsVO),
  rewards: repeated(2, () => CmdItemVO),
}) {}

/** Response with the purchases, and with the daily rewards that are still running. */
export class CmdLimitBuyGiftActivityInfoRspMsg extends message({
  giftInfo: repeated(1, () => CmdLimitBuyGiftActivityInfo),
  dayInfo: repeated(2, () => CmdLimitBuyGiftActivityDayRewardInfo),
}) {}

/** Response with the delivered items, and with the new state of the pack. */
export class CmdLimitBuyGiftActivityBuyRspMsg extends message({
  reward: repeated(1, () => CmdItemVO),
  giftInfo: optional(2, () => CmdLimitBuyGiftActivityInfo),
  dayInfo: optional(3, () => CmdLimitBuyGiftActivityDayRewardInfo),
}) {}

/** The player has bought a pack with a purchase limit with real money. */
export class CmdLimitBuyGiftActivityBuyBC extends message({
  activityId: optional(1, string),
  reward: repeated(2, () => CmdItemVO),
  giftInfo: optional(3, () => CmdLimitBuyGiftActivityInfo),
  dayInfo: optional(4, () => CmdLimitBuyGiftActivityDayRewardInfo),
}) {}

/** Response with the daily reward, and with the new state of the pack. */
export class CmdLimitBuyGiftActivityDayRewardRspMsg extends message({
  reward: repeated(1, () => CmdItemVO),
  giftInfo: optional(2, () => CmdLimitBuyGiftActivityInfo),
  dayInfo: optional(3, () => CmdLimitBuyGiftActivityDayRewardInfo),
}) {}

/** Response with the limited-time packs on offer. */
export class CmdLimitGiftInfoRspMsg extends message({
  gifts: repeated(1, () => CmdLimitGiftVO),
}) {}

/** A limited-time pack is now on offer, or the player has bought one with real money. */
export class CmdLimitGiftBC extends message({
  gift: optional(1, () => CmdLimitGiftVO),
}) {}

/** Response with the contents of a limited-time pack that the player has bought for items. */
export class CmdLimitGiftBuyRspMsg extends message({
  rewards: repeated(1, () => CmdItemVO),
}) {}

/** Requests the pack for new players, which is on sale for a limited time. */
export class CmdNewHandGiftInfoReqMsg extends message({}) {}

/** Sale of the pack for new players. */
export class CmdNewHandGiftInfo extends message({
  refId: optional(1, int32),
  isBuy: optional(2, bool),
  /** Start of the sale, in milliseconds since 1970. The design table contains the duration. */
  startTime: optional(3, int64),
}) {}

/** Response with the pack for new players; empty before the sale begins. */
export class CmdNewHandGiftInfoRspMsg extends message({
  infos: repeated(1, () => CmdNewHandGiftInfo),
}) {}

/** The sale of the pack for new players has begun. */
export class CmdNewHandGiftActiveBC extends message({
  infos: repeated(1, () => CmdNewHandGiftInfo),
}) {}

/** The player has bought the pack for new players. */
export class CmdNewHandGiftBuyBC extends message({
  info: optional(1, () => CmdNewHandGiftInfo),
  reward: repeated(2, () => CmdItemVO),
}) {}

/** Requests the daily rewards that the player has missed on recent days without a login. */
export class CmdRetrieveInfoReqMsg extends message({}) {}

/** Response with the missed daily rewards, by kind. */
export class CmdRetrieveInfoRspMsg extends message({
  list: repeated(1, () => RetrieveVO),
}) {}

/** Claims all daily rewards that the player has missed on recent days without a login. */
export class CmdRetrieveGetReqMsg extends message({}) {}

/** Response with all daily rewards that the player had missed on recent days without a login. */
export class CmdRetrieveGetRspMsg extends message({
  rewards: repeated(1, () => CmdItemVO),
}) {}

/** Missed daily rewards of one kind. */
export class RetrieveVO extends message({
  /** Kind of reward: 1 for salary, 2 for boxes of the daily tasks, 3 for gifts of month cards. */
  refId: optional(1, int32),
  days: optional(2, int32),
  rewards: repeated(3, () => CmdItemVO),
}) {}

/** Requests how often the player has shared the game, the invited friends, and their tasks. */
export class CmdShareInfoReqMsg extends message({}) {}

/** Response with the player's shares, inviter, invited friends and invitation tasks. */
export class CmdShareInfoRspMsg extends message({
  infos: repeated(1, () => CmdShareVO),
  tasks: repeated(2, () => CmdShareTaskVO),
  inviter: optional(3, () => CmdSharePlayerVO),
  invitees: repeated(4, () => CmdSharePlayerVO),
  dailyInviteCount: optional(5, int32),
  InvitationCode: optional(6, string),
}) {}

/** Reports that the player has shared the game, and claims the reward. */
export class CmdShareReqMsg extends message({
  type: optional(1, enumOf<typeof CmdShareType>()),
}) {}

/** Response with the reward for sharing the game, and today's number of shares. */
export class CmdShareRspMsg extends message({
  info: optional(1, () => CmdShareVO),
  reward: repeated(2, () => CmdItemVO),
}) {}

/** An invited friend has joined the game or made progress that counts for invitation tasks. */
export class CmdShareUpdateBC extends message({
  infos: repeated(1, () => CmdSharePlayerVO),
  tasks: repeated(2, () => CmdShareTaskVO),
  dailyInviteCount: optional(3, int32),
}) {}

/** Claims the reward of an invitation task, which invited friends complete by their progress. */
export class CmdShareTaskRewardReqMsg extends message({
  taskRefId: required(1, int32),
}) {}

/** Response with the reward of an invitation task, which invited friends complete by their progress. */
export class CmdShareTaskRewardRspMsg extends message({
  task: optional(1, () => CmdShareTaskVO),
  reward: repeated(2, () => CmdItemVO),
}) {}

/** Finds the player with a certain invitation code. */
export class CmdShareInvitationCodeReqMsg extends message({
  InvitationCode: required(6, string),
}) {}

/** Response with the id of the player who has a certain invitation code. */
export class CmdShareInvitationCodeRspMsg extends message({
  playerId: optional(1, int32),
}) {}

/** Saves another player as the player's inviter, and claims the reward for that. */
export class CmdShareInvitationBindingReqMsg extends message({
  /** Profile of the inviter as JSON. */
  shareInfo: required(1, string),
  targetId: required(2, int32),
}) {}

/** Response with the reward for naming the player's inviter. */
export class CmdShareInvitationBindingRspMsg extends message({
  reward: repeated(1, () => CmdItemVO),
}) {}

/** Progress of an invitation task. */
export class CmdShareTaskVO extends message({
  refId: optional(1, int32),
  count: optional(2, int32),
  state: optional(3, enumOf<typeof TaskState>()),
}) {}

/** Number of the player's shares of one kind today, and the time of the last one. */
export class CmdShareVO extends message({
  type: optional(1, enumOf<typeof CmdShareType>()),
  count: optional(2, int32),
  lastShareTime: optional(3, int64),
}) {}

/** Player that has invited the player to the game, or was invited by the player. */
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

/** Requests the current goods of a shop, and the player's purchases there. */
export class CmdShopInfoReqMsg extends message({
  shopId: required(1, int32),
}) {}

/** Response with the goods, their discounts, and the number of refreshes used today. */
export class CmdShopInfoRspMsg extends message({
  shopId: optional(1, int32),
  item: repeated(2, () => CmdShopItemVO),
  refreshInfo: optional(3, () => CmdShopRefreshInfo),
}) {}

/** Buys one or more units of an item in a shop. */
export class CmdShopPurchaseItemReqMsg extends message({
  shopId: optional(1, int32),
  shopItemRefId: optional(2, int32),
  count: optional(3, int32),
}) {}

/** Response with the bought goods, and with the item's new number of purchases in the shop. */
export class CmdShopPurchaseItemRspMsg extends message({
  shopId: optional(1, int32),
  item: optional(2, () => CmdShopItemVO),
  reward: repeated(3, () => CmdItemVO),
}) {}

/** Replaces the random goods of a shop, for free or for a price. */
export class CmdShopRefreshReqMsg extends message({
  shopId: optional(1, int32),
}) {}

/** Response with the new goods of the shop. */
export class CmdShopRefreshRspMsg extends message({
  shopId: optional(1, int32),
  item: repeated(2, () => CmdShopItemVO),
  refreshInfo: optional(3, () => CmdShopRefreshInfo),
}) {}

/** Requests the claimed rewards for actions in the mini-game host, such as binding a phone number. */
export class CmdWxRewardInfoReqMsg extends message({}) {}

/** Claims the reward for an action in the mini-game host, such as binding a phone number. */
export class CmdWxRewardReqMsg extends message({
  /** 1 to subscribe to messages, 2 to add to home screen, 3 to add to mini programs, 4 to bind a phone. */
  rewardId: optional(1, int32),
}) {}

/** Requests the packs with a later refund of the price that the player has bought. */
export class CmdZeroBuyInfoReqMsg extends message({}) {}

/** Buys a pack whose price is refunded some days later. */
export class CmdZeroBuyReqMsg extends message({
  refId: optional(1, int32),
}) {}

/** Claims the refund of a pack's price. */
export class CmdZeroBuyReturnRewardReqMsg extends message({
  refId: optional(1, int32),
}) {}

/** Claims the daily reward of a pack whose price is refunded later. */
export class CmdZeroBuyDailyRewardReqMsg extends message({
  refId: optional(1, int32),
  /** Day of the reward. 1 is the day of purchase. */
  day: optional(2, int32),
}) {}

/** Gift code that the player has revealed by opening a gift in the bag. */
export class CmdCdKeyGiftInfo extends message({
  uuid: optional(1, string),
  cdkey: optional(2, string),
}) {}

/** Requests the player's purchases in the limited benefits activity, which sells packs. */
export class CmdLimitBenefitsInfoReqMsg extends message({
  activityId: optional(1, string),
}) {}

/** Buys a pack of the limited benefits activity for items, or takes a free pack. */
export class CmdLimitBenefitsBuyReqMsg extends message({
  activityId: optional(1, string),
  refId: optional(2, int32),
  count: optional(3, int32),
}) {}

/** Response after the client has reported a lack of an item. `CmdLimitGiftBC` announces a resulting pack. */
export class CmdLimitGiftCheckItemEnoughGiftRspMsg extends message({}) {}

/** Response after a check for limited-time packs of a main task. `CmdLimitGiftBC` announces new ones. */
export class CmdLimitGiftCheckRspMsg extends message({}) {}

/** Number of paid refreshes of a shop today, for one kind of payment. */
export class CmdShopRefreshCount extends message({
  /** Kind of payment, as in `type` of the table `activityCopyPriceRef`. */
  type: optional(1, int32),
  refreshCount: optional(2, int32),
}) {}

/** Refreshes of a shop's goods that the player has used today. */
export class CmdShopRefreshInfo extends message({
  /** Number of free refreshes used today, not of those left. */
  freeRefreshCount: optional(1, int32),
  info: repeated(2, () => CmdShopRefreshCount),
}) {}

/** Goods in a shop, with the player's purchases and the current discount. */
export class CmdShopItemVO extends message({
  shopItemRefId: optional(1, int32),
  /** Number of units bought in the current period of the purchase limit. */
  purchaseTimes: optional(2, int32),
  /** Price in ten-thousandths of the full price: 8000 means 80 %. */
  discount: optional(3, int32),
}) {}

/** Response with the ids of the claimed rewards. */
export class CmdWxRewardInfoRspMsg extends message({
  rewardId: repeated(1, int32),
}) {}

/** Response with the reward for an action in the mini-game host, such as binding a phone number. */
export class CmdWxRewardRspMsg extends message({
  rewardId: optional(1, int32),
  reward: repeated(2, () => CmdItemVO),
}) {}

/** Bought pack whose price is refunded some days later. */
export class CmdZeroBuyInfo extends message({
  refId: optional(1, int32),
  buyTime: optional(2, int64),
  receivedReturnReward: optional(3, bool),
  /** Days whose daily reward the player has claimed. 1 is the day of purchase. */
  dailyRewardDays: repeated(4, int32),
}) {}

/** Response with the bought packs, and their claimed refunds and daily rewards. */
export class CmdZeroBuyInfoRspMsg extends message({
  info: repeated(1, () => CmdZeroBuyInfo),
}) {}

/** Response with the contents of a bought pack whose price is refunded some days later. */
export class CmdZeroBuyRspMsg extends message({
  info: optional(1, () => CmdZeroBuyInfo),
  reward: repeated(2, () => CmdItemVO),
}) {}

/** Response with the refund of a pack's price, some days after the purchase. */
export class CmdZeroBuyReturnRewardRspMsg extends message({
  info: optional(1, () => CmdZeroBuyInfo),
  reward: repeated(2, () => CmdItemVO),
}) {}

/** Response with the daily reward of a pack whose price is refunded later. */
export class CmdZeroBuyDailyRewardRspMsg extends message({
  info: optional(1, () => CmdZeroBuyInfo),
  reward: repeated(2, () => CmdItemVO),
}) {}
