import { bool, enumOf, int32, int64, message, optional, repeated, string } from '../message';

export enum CmdGenderEnum {
  MALE = 1,
  FEMALE = 2,
  UNKNOWN = 3,
}

export enum CmdPlayerPersonalityType {
  avatar = 1,
  avatarFrame = 2,
  chatBubble = 3,
  designation = 4,
}

/** Data of the logged-in player. Later changes arrive as `CmdAttributeVO` with the field's name. */
export class CmdPlayerVO extends message({
  playerId: optional(1, int32),
  nickname: optional(2, string),
  gender: optional(3, enumOf<typeof CmdGenderEnum>()),
  level: optional(4, int32),
  vipLevel: optional(5, int32),
  vipExp: optional(6, int64),
  identityRefId: optional(7, int32),
  managerLevel: optional(8, int32),
  guildId: optional(9, int64),
  guideRefId: optional(10, int32),
  registerTime: optional(11, int64),
  openServerTime: optional(12, int64),
  /** Time of the last logout in milliseconds; 0 for a new player. */
  lastOfflineTime: optional(13, int64),
  /** Time zone of the server, in hours ahead of UTC. */
  serverTimezone: optional(14, int32),
  nextRandomTime: optional(15, int64),
  nextFixedTime: optional(16, int64),
  nextGuildApplyTime: optional(17, int64),
  nextAddInjectionCountTime: optional(18, int64),
  /** Income of all shops per minute. */
  makeMoneySpeed: optional(19, int64),
  declaration: optional(20, string),
  autoForward: optional(21, bool),
  /** Whether today's salary for the player's grade (social rank) is still unclaimed. */
  dailyReward: optional(22, bool),
  activityNoticeSwitch: optional(23, bool),
  /** Real money that the player has spent today. */
  cumulativeChargeDaily: optional(24, int64),
  cumulativeChargeVipExp: optional(25, int64),
  cumulativeChargeDailyVipExp: optional(26, int64),
  arenaMaxRank: optional(27, int32),
  sweepTaskFlag: optional(28, bool),
  /** Greater than 0 if the player hires ten workers at once. */
  buildingTenCount: optional(29, int32),
  auditServer: optional(30, bool),
  playerPersonality: repeated(31, () => CmdPlayerPersonality),
  prank: optional(32, () => CmdPrankInfo),
  todayFirstLogin: optional(33, bool),
  serverVersion: optional(34, string),
  serverVersionNum: optional(35, int32),
  showWeibo: optional(36, bool),
  /** Ids of monthly cards that the player had, but that have expired. */
  expireMonthCard: repeated(37, int32),
  bindingGiftTakeReward: optional(38, bool),
}) {}

/** Avatar, avatar frame, chat bubble or title that a player has chosen. */
export class CmdPlayerPersonality extends message({
  type: optional(1, enumOf<typeof CmdPlayerPersonalityType>()),
  refId: optional(2, int32),
}) {}

/** Latest prank on a player. For the player's own record, also the pranks played today. */
export class CmdPrankInfo extends message({
  prankOptId: optional(1, int32),
  targetId: optional(2, int32),
  startTime: optional(3, int64),
  endTime: optional(4, int64),
  counts: repeated(5, () => CmdPrankCount),
  /** Whether the player was offline during the prank. The client then shows the prank after login. */
  loginShow: optional(6, bool),
}) {}

/** Number of pranks of one kind that the player has played today. */
export class CmdPrankCount extends message({
  refId: optional(1, int32),
  dailyCount: optional(2, int32),
}) {}
