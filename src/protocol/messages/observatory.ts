import { bool, enumOf, int32, int64, message, optional, repeated, required, string } from '../message';
import { CmdFriendBaseVO } from './friends';
import { CmdItemVO } from './items';
import { CmdClothingStageBattleInfo } from './outfits';
import { CmdPlayerPersonality } from './player-record';
import type { TaskState } from './tasks';

export class CmdObservatoryInfoReqMsg extends message({
  activityId: required(1, string),
}) {}

export class CmdObservatorySignReqMsg extends message({
  activityId: required(1, string),
}) {}

export class CmdObservatoryTaskRewardReqMsg extends message({
  activityId: required(1, string),
  taskRefId: required(2, int32),
}) {}

export class CmdObservatoryEasyPassRewardReqMsg extends message({
  activityId: required(1, string),
  level: required(2, int32),
}) {}

export class CmdObservatoryStagePassReqMsg extends message({
  activityId: required(1, string),
  refId: required(2, int32),
}) {}

export class CmdObservatoryStageBattleReqMsg extends message({
  activityId: required(1, string),
  refId: required(2, int32),
  clothingRefId: repeated(3, int32),
  quickCount: optional(4, int32),
}) {}

export class CmdObservatoryAstrologyReqMsg extends message({
  activityId: required(1, string),
  chooseParam: required(2, string),
}) {}

export class CmdObservatoryFeastListReqMsg extends message({
  activityId: required(1, string),
}) {}

export class CmdObservatoryFeastStartReqMsg extends message({
  activityId: required(1, string),
  clothingRefIds: repeated(2, int32),
}) {}

export class CmdObservatoryFeastInviteReqMsg extends message({
  activityId: required(1, string),
}) {}

export class CmdObservatoryFeastGetGiftReqMsg extends message({
  activityId: required(1, string),
  targetPlayerId: required(2, int32),
}) {}

export class CmdObservatoryAstrologyBuyCountReqMsg extends message({
  activityId: optional(1, string),
  count: optional(2, int32),
}) {}

export class CmdObservatoryStageRankReqMsg extends message({
  activityId: required(1, string),
  stageRefId: required(2, int32),
}) {}

export class CmdObservatoryShopInfo extends message({
  refId: optional(1, int32),
  count: optional(2, int32),
}) {}

export class CmdObservatoryStageInfo extends message({
  stageRefId: optional(1, int32),
  starCount: optional(2, int32),
  passed: optional(3, bool),
}) {}

export class CmdObservatoryFeastInfo extends message({
  playerId: optional(1, int32),
  giftCount: optional(2, int32),
  openTime: optional(3, int64),
  lastSendInvitedTime: optional(4, int64),
  canReward: optional(5, bool),
  clothingRefIds: repeated(6, int32),
  playerDesc: optional(7, () => CmdFriendBaseVO),
  activityId: optional(8, string),
}) {}

export class CmdObservatoryStageRankInfo extends message({
  rank: optional(1, int32),
  playerName: optional(2, string),
  score: optional(3, int64),
  playerPersonality: repeated(4, () => CmdPlayerPersonality),
  serverId: optional(5, int32),
}) {}

export class CmdObservatoryStageQuickReward extends message({
  reward: repeated(1, () => CmdItemVO),
  count: optional(2, int32),
}) {}

export class CmdObservatoryEasyPassRewardRspMsg extends message({
  activityId: optional(1, string),
  level: optional(2, int32),
  rewards: repeated(3, () => CmdItemVO),
}) {}

export class CmdObservatoryShopBuyRspMsg extends message({
  activityId: optional(1, string),
  refId: optional(2, int32),
  count: optional(3, int32),
  rewards: repeated(4, () => CmdItemVO),
}) {}

export class CmdObservatoryStageBattleRspMsg extends message({
  activityId: optional(1, string),
  stageInfo: optional(2, () => CmdObservatoryStageInfo),
  quickCount: optional(3, int32),
  quickReward: repeated(4, () => CmdObservatoryStageQuickReward),
  battleInfo: optional(5, () => CmdClothingStageBattleInfo),
  rewards: repeated(6, () => CmdItemVO),
}) {}

export class CmdObservatoryAstrologyRspMsg extends message({
  activityId: optional(1, string),
  addition: optional(2, int32),
  rewards: repeated(3, () => CmdItemVO),
}) {}

export class CmdObservatoryFeastStartRspMsg extends message({
  activityId: optional(1, string),
  feastInfo: optional(2, () => CmdObservatoryFeastInfo),
}) {}

export class CmdObservatoryFeastGetGiftRspMsg extends message({
  activityId: optional(1, string),
  feastInfo: optional(2, () => CmdObservatoryFeastInfo),
  rewards: repeated(3, () => CmdItemVO),
}) {}

export class CmdObservatoryShopBuyReqMsg extends message({
  activityId: optional(1, string),
  refId: optional(2, int32),
  count: optional(3, int32),
}) {}

export class CmdObservatoryTaskInfo extends message({
  taskRefId: optional(1, int32),
  state: optional(2, enumOf<typeof TaskState>()),
  progress: optional(3, int64),
}) {}

export class CmdObservatoryInfoRspMsg extends message({
  activityId: optional(1, string),
  signDays: optional(2, int32),
  sign: optional(3, bool),
  astrologyCount: optional(4, int32),
  astrologyBuyCount: optional(5, int32),
  feastGiftCount: optional(6, int32),
  addition: optional(7, int32),
  feastOpen: optional(8, bool),
  easyPassActive: optional(9, bool),
  easyPassRewardLevels: repeated(10, int32),
  stageCount: optional(11, int32),
  tasks: repeated(12, () => CmdObservatoryTaskInfo),
  shopInfos: repeated(13, () => CmdObservatoryShopInfo),
  stageInfos: repeated(14, () => CmdObservatoryStageInfo),
}) {}

export class CmdObservatorySignRspMsg extends message({
  activityId: optional(1, string),
  signDays: optional(2, int32),
  rewards: repeated(3, () => CmdItemVO),
}) {}

export class CmdObservatoryTaskRewardRspMsg extends message({
  activityId: optional(1, string),
  task: optional(2, () => CmdObservatoryTaskInfo),
  rewards: repeated(3, () => CmdItemVO),
}) {}

export class CmdObservatoryStagePassRspMsg extends message({
  activityId: optional(1, string),
  stageInfo: optional(2, () => CmdObservatoryStageInfo),
  rewards: repeated(3, () => CmdItemVO),
}) {}

export class CmdObservatoryFeastListRspMsg extends message({
  activityId: optional(1, string),
  feastInfos: repeated(2, () => CmdObservatoryFeastInfo),
}) {}

export class CmdObservatoryFeastInviteRspMsg extends message({
  activityId: optional(1, string),
  lastSendInvitedTime: optional(2, int64),
}) {}

export class CmdObservatoryAstrologyBuyCountRspMsg extends message({
  activityId: optional(1, string),
  astrologyCount: optional(2, int32),
  astrologyBuyCount: optional(3, int32),
}) {}

export class CmdObservatoryStageRankRspMsg extends message({
  activityId: optional(1, string),
  stageRefId: optional(2, int32),
  rankInfos: repeated(3, () => CmdObservatoryStageRankInfo),
}) {}

export class CmdObservatoryTaskBC extends message({
  activityId: optional(1, string),
  tasks: repeated(2, () => CmdObservatoryTaskInfo),
}) {}

export class CmdObservatoryShopChargeBC extends message({
  activityId: optional(1, string),
  refId: optional(2, int32),
  count: optional(3, int32),
  rewards: repeated(4, () => CmdItemVO),
}) {}

export class CmdObservatoryEasyPassActiveBC extends message({
  activityId: optional(1, string),
}) {}

export class CmdObservatoryFeastGetBC extends message({
  activityId: optional(1, string),
  feastInfo: optional(2, () => CmdObservatoryFeastInfo),
}) {}

export class CmdObservatoryFeastStartBC extends message({
  activityId: optional(1, string),
  feastInfo: optional(2, () => CmdObservatoryFeastInfo),
}) {}
