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
  lastOfflineTime: optional(13, int64),
  serverTimezone: optional(14, int32),
  nextRandomTime: optional(15, int64),
  nextFixedTime: optional(16, int64),
  nextGuildApplyTime: optional(17, int64),
  nextAddInjectionCountTime: optional(18, int64),
  makeMoneySpeed: optional(19, int64),
  declaration: optional(20, string),
  autoForward: optional(21, bool),
  dailyReward: optional(22, bool),
  activityNoticeSwitch: optional(23, bool),
  cumulativeChargeDaily: optional(24, int64),
  cumulativeChargeVipExp: optional(25, int64),
  cumulativeChargeDailyVipExp: optional(26, int64),
  arenaMaxRank: optional(27, int32),
  sweepTaskFlag: optional(28, bool),
  buildingTenCount: optional(29, int32),
  auditServer: optional(30, bool),
  playerPersonality: repeated(31, () => CmdPlayerPersonality),
  prank: optional(32, () => CmdPrankInfo),
  todayFirstLogin: optional(33, bool),
  serverVersion: optional(34, string),
  serverVersionNum: optional(35, int32),
  showWeibo: optional(36, bool),
  expireMonthCard: repeated(37, int32),
  bindingGiftTakeReward: optional(38, bool),
}) {}

export class CmdPlayerPersonality extends message({
  type: optional(1, enumOf<typeof CmdPlayerPersonalityType>()),
  refId: optional(2, int32),
}) {}

export class CmdPrankInfo extends message({
  prankOptId: optional(1, int32),
  targetId: optional(2, int32),
  startTime: optional(3, int64),
  endTime: optional(4, int64),
  counts: repeated(5, () => CmdPrankCount),
  loginShow: optional(6, bool),
}) {}

export class CmdPrankCount extends message({
  refId: optional(1, int32),
  dailyCount: optional(2, int32),
}) {}
