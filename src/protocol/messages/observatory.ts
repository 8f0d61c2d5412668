import { bool, enumOf, int32, int64, message, optional, repeated, required, string } from '../message';
import { CmdFriendBaseVO } from './friends';
import { CmdItemVO } from './items';
import { CmdClothingStageBattleInfo } from './outfits';
import { CmdPlayerPersonality } from './player-record';
import type { TaskState } from './tasks';

/** Requests the player's progress in an observatory activity. */
export class CmdObservatoryInfoReqMsg extends message({
  activityId: required(1, string),
}) {}

/** Signs in at the observatory for today, which brings a reward. */
export class CmdObservatorySignReqMsg extends message({
  activityId: required(1, string),
}) {}

/** Claims the reward for a task of the observatory. */
export class CmdObservatoryTaskRewardReqMsg extends message({
  activityId: required(1, string),
  taskRefId: required(2, int32),
}) {}

/** Claims the reward for a level of the observatory's pass. */
export class CmdObservatoryEasyPassRewardReqMsg extends message({
  activityId: required(1, string),
  level: required(2, int32),
}) {}

/** Completes a stage of the observatory's star map that tells a story. */
export class CmdObservatoryStagePassReqMsg extends message({
  activityId: required(1, string),
  refId: required(2, int32),
}) {}

/** Takes part in a contest stage of the observatory's star map. */
export class CmdObservatoryStageBattleReqMsg extends message({
  activityId: required(1, string),
  refId: required(2, int32),
  clothingRefId: repeated(3, int32),
  /** Number of quick attempts, which need no outfit; 0 for a normal contest. */
  quickCount: optional(4, int32),
}) {}

/** Asks an astrology question. The answer changes today's contest scores. */
export class CmdObservatoryAstrologyReqMsg extends message({
  activityId: required(1, string),
  /** Ids of the guest, the chosen direction and the time, such as "2#3#1". */
  chooseParam: required(2, string),
}) {}

/** Requests the feasts that players hold in the observatory. */
export class CmdObservatoryFeastListReqMsg extends message({
  activityId: required(1, string),
}) {}

/** Holds a feast, at which other players can take gifts. */
export class CmdObservatoryFeastStartReqMsg extends message({
  activityId: required(1, string),
  clothingRefIds: repeated(2, int32),
}) {}

/** Invites other players to the player's feast with a chat message. */
export class CmdObservatoryFeastInviteReqMsg extends message({
  activityId: required(1, string),
}) {}

/** Takes a gift at a feast. */
export class CmdObservatoryFeastGetGiftReqMsg extends message({
  activityId: required(1, string),
  targetPlayerId: required(2, int32),
}) {}

/** Buys additional astrology questions for today. */
export class CmdObservatoryAstrologyBuyCountReqMsg extends message({
  activityId: optional(1, string),
  count: optional(2, int32),
}) {}

/** Requests the ranking of a contest stage on the observatory's star map. */
export class CmdObservatoryStageRankReqMsg extends message({
  activityId: required(1, string),
  stageRefId: required(2, int32),
}) {}

/** Pack in the observatory's shop, with the number that the player has bought. */
export class CmdObservatoryShopInfo extends message({
  refId: optional(1, int32),
  count: optional(2, int32),
}) {}

/** The player's result in a stage of the observatory's star map. */
export class CmdObservatoryStageInfo extends message({
  stageRefId: optional(1, int32),
  starCount: optional(2, int32),
  passed: optional(3, bool),
}) {}

/** Feast that a player holds in the observatory. */
export class CmdObservatoryFeastInfo extends message({
  playerId: optional(1, int32),
  giftCount: optional(2, int32),
  openTime: optional(3, int64),
  lastSendInvitedTime: optional(4, int64),
  /** Whether the receiver of the message can still take a gift. */
  canReward: optional(5, bool),
  clothingRefIds: repeated(6, int32),
  playerDesc: optional(7, () => CmdFriendBaseVO),
  activityId: optional(8, string),
}) {}

/** Entry in the ranking of a contest stage. */
export class CmdObservatoryStageRankInfo extends message({
  rank: optional(1, int32),
  playerName: optional(2, string),
  score: optional(3, int64),
  playerPersonality: repeated(4, () => CmdPlayerPersonality),
  serverId: optional(5, int32),
}) {}

/** Reward for one of several quick attempts at a contest stage. */
export class CmdObservatoryStageQuickReward extends message({
  reward: repeated(1, () => CmdItemVO),
  count: optional(2, int32),
}) {}

/** Response with the reward for a level of the observatory's pass. */
export class CmdObservatoryEasyPassRewardRspMsg extends message({
  activityId: optional(1, string),
  level: optional(2, int32),
  rewards: repeated(3, () => CmdItemVO),
}) {}

/** Response with the contents of a pack that the player has bought in the observatory's shop. */
export class CmdObservatoryShopBuyRspMsg extends message({
  activityId: optional(1, string),
  refId: optional(2, int32),
  /** Total number that the player has bought, including this purchase. */
  count: optional(3, int32),
  rewards: repeated(4, () => CmdItemVO),
}) {}

/** Response with the result of the contest, or with the rewards of the quick attempts. */
export class CmdObservatoryStageBattleRspMsg extends message({
  activityId: optional(1, string),
  stageInfo: optional(2, () => CmdObservatoryStageInfo),
  /** Number of free attempts that are left today. */
  quickCount: optional(3, int32),
  quickReward: repeated(4, () => CmdObservatoryStageQuickReward),
  battleInfo: optional(5, () => CmdClothingStageBattleInfo),
  rewards: repeated(6, () => CmdItemVO),
}) {}

/** Response with the answer to an astrology question: a change of today's contest scores, and a reward. */
export class CmdObservatoryAstrologyRspMsg extends message({
  activityId: optional(1, string),
  /** Change of today's contest scores in ten-thousandths. Can be negative. */
  addition: optional(2, int32),
  rewards: repeated(3, () => CmdItemVO),
}) {}

/** Response with the feast that the player has started in the observatory. */
export class CmdObservatoryFeastStartRspMsg extends message({
  activityId: optional(1, string),
  feastInfo: optional(2, () => CmdObservatoryFeastInfo),
}) {}

/** Response with the gift that the player has taken at a feast in the observatory. */
export class CmdObservatoryFeastGetGiftRspMsg extends message({
  activityId: optional(1, string),
  feastInfo: optional(2, () => CmdObservatoryFeastInfo),
  rewards: repeated(3, () => CmdItemVO),
}) {}

/** Buys a pack in the observatory's shop for items. */
export class CmdObservatoryShopBuyReqMsg extends message({
  activityId: optional(1, string),
  refId: optional(2, int32),
  count: optional(3, int32),
}) {}

/** Task of the observatory, with the player's progress. */
export class CmdObservatoryTaskInfo extends message({
  taskRefId: optional(1, int32),
  state: optional(2, enumOf<typeof TaskState>()),
  progress: optional(3, int64),
}) {}

/** Response with the player's progress in all parts of an observatory activity. */
export class CmdObservatoryInfoRspMsg extends message({
  activityId: optional(1, string),
  signDays: optional(2, int32),
  /** Whether the player can still sign in today. */
  sign: optional(3, bool),
  astrologyCount: optional(4, int32),
  /** Number of astrology questions that the player can still buy today. */
  astrologyBuyCount: optional(5, int32),
  feastGiftCount: optional(6, int32),
  /** Change of today's contest scores in ten-thousandths. Can be negative. */
  addition: optional(7, int32),
  /** Whether the player has already held a feast. */
  feastOpen: optional(8, bool),
  easyPassActive: optional(9, bool),
  easyPassRewardLevels: repeated(10, int32),
  /** Number of free attempts at contest stages that are left today. */
  stageCount: optional(11, int32),
  tasks: repeated(12, () => CmdObservatoryTaskInfo),
  shopInfos: repeated(13, () => CmdObservatoryShopInfo),
  stageInfos: repeated(14, () => CmdObservatoryStageInfo),
}) {}

/** Response with today's sign-in reward of the observatory, and the number of sign-in days. */
export class CmdObservatorySignRspMsg extends message({
  activityId: optional(1, string),
  signDays: optional(2, int32),
  rewards: repeated(3, () => CmdItemVO),
}) {}

/** Response with the reward for a task of the observatory, and the task's new state. */
export class CmdObservatoryTaskRewardRspMsg extends message({
  activityId: optional(1, string),
  task: optional(2, () => CmdObservatoryTaskInfo),
  rewards: repeated(3, () => CmdItemVO),
}) {}

/** Response with the reward for a stage of the observatory's star map that tells a story. */
export class CmdObservatoryStagePassRspMsg extends message({
  activityId: optional(1, string),
  stageInfo: optional(2, () => CmdObservatoryStageInfo),
  rewards: repeated(3, () => CmdItemVO),
}) {}

/** Response with the feasts that players hold in the observatory. */
export class CmdObservatoryFeastListRspMsg extends message({
  activityId: optional(1, string),
  feastInfos: repeated(2, () => CmdObservatoryFeastInfo),
}) {}

/** Response with the time of the invitation to the player's feast that was posted in the chat. */
export class CmdObservatoryFeastInviteRspMsg extends message({
  activityId: optional(1, string),
  lastSendInvitedTime: optional(2, int64),
}) {}

/** Response with the number of astrology questions left today, after the player has bought some. */
export class CmdObservatoryAstrologyBuyCountRspMsg extends message({
  activityId: optional(1, string),
  astrologyCount: optional(2, int32),
  astrologyBuyCount: optional(3, int32),
}) {}

/** Response with the ranking of a contest stage on the observatory's star map. */
export class CmdObservatoryStageRankRspMsg extends message({
  activityId: optional(1, string),
  stageRefId: optional(2, int32),
  rankInfos: repeated(3, () => CmdObservatoryStageRankInfo),
}) {}

/** The player has made progress in tasks of the observatory. */
export class CmdObservatoryTaskBC extends message({
  activityId: optional(1, string),
  tasks: repeated(2, () => CmdObservatoryTaskInfo),
}) {}

/** The player has bought a pack in the observatory's shop for real money. */
export class CmdObservatoryShopChargeBC extends message({
  activityId: optional(1, string),
  refId: optional(2, int32),
  count: optional(3, int32),
  rewards: repeated(4, () => CmdItemVO),
}) {}

/** The player has bought the paid pass of the observatory. */
export class CmdObservatoryEasyPassActiveBC extends message({
  activityId: optional(1, string),
}) {}

/** Current state of the player's own feast. Sent regularly while the feast lasts. */
export class CmdObservatoryFeastGetBC extends message({
  activityId: optional(1, string),
  feastInfo: optional(2, () => CmdObservatoryFeastInfo),
}) {}

/** Another player has started a feast in the observatory. */
export class CmdObservatoryFeastStartBC extends message({
  activityId: optional(1, string),
  feastInfo: optional(2, () => CmdObservatoryFeastInfo),
}) {}
