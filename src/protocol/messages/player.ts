import { bool, enumOf, int32, int64, message, optional, repeated, required, string } from '../message';
import { CmdOtherPlayerInfo } from './friends';
import { CmdAttributeVO, CmdItemVO } from './items';
import type { TaskState } from './tasks';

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

export enum CmdRedPointType {
  monthSignIn = 1,
  rankReward = 2,
  oneYuanBuy = 3,
  vipGift = 4,
  soulmateStage = 5,
  soulmateLetter = 6,
  dailyTask = 8,
  achievementTask = 9,
  email = 10,
  guild_construct = 11,
  guild_boss = 12,
  guild_skill = 13,
  guild_hall = 14,
  investment = 15,
  arenaRed = 16,
  growFund = 17,
  rankActivity = 18,
  wishTree = 19,
  identity = 20,
  superFactory = 21,
  firstCharge = 22,
  personalityRed = 23,
  designationRed = 24,
  SevenHappyRed = 25,
  LimitRankRed = 26,
  GlobalTalentRed = 27,
  EasyPassRed = 28,
  soulMateCard = 29,
  FashionShow = 30,
  Stall = 31,
  Shop = 32,
  QuestionRed = 33,
  ShopRefresh = 34,
  WeekendReward = 35,
  DyClothingActivity = 36,
  DyTailor = 37,
  DyCommonClothingActivity = 38,
  OldCity = 39,
  DyDoubleSeventhFestival = 40,
  KuaFuRankActivity = 41,
  PuckyRed = 42,
  SilkRoad = 43,
  FarmRed = 44,
  HomeRed = 45,
  CyclicityActivityRed = 46,
  PetTree = 47,
  GlazedPagodaRed = 48,
  DyFlop = 49,
  TalentTask = 50,
  TalentRecruit = 51,
  limitBuyGift = 52,
  petActivity = 53,
  KfLimitRank = 54,
  HeadhuntingCenterShop = 55,
  GuildTask = 56,
  Business = 57,
  DyRechargeEgg = 58,
  StableRaceRed = 59,
  SelectShopRed = 60,
  DyCumulativeChargeRed = 61,
  DyVipClothingActivity = 62,
  GuildNoctivagant = 63,
  FarmActivityRed = 64,
  EquipmentTrial = 65,
  GuildBargainRed = 66,
  LimitLotteryRed = 67,
  LimitBenefitsRed = 68,
  SevenDayActivityRed = 69,
  DyGuildTask = 70,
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

export class CmdPlayerAppendVO extends message({
  key: optional(1, string),
  value: optional(2, string),
}) {}

export class DataNameInfo extends message({
  dataName: optional(1, string),
  data: optional(2, string),
}) {}

export class CmdPlayerSaveTempDataReqMsg extends message({
  data: required(2, () => DataNameInfo),
}) {}

export class CmdPlayerSaveTempDataRspMsg extends message({}) {}

export class CmdPlayerGetTempDataReqMsg extends message({
  playerId: optional(1, int32),
  dataName: required(2, string),
}) {}

export class CmdPlayerGetTempDataRspMsg extends message({
  data: optional(1, () => DataNameInfo),
}) {}

export class CmdPlayerGetAttrsRspMsg extends message({
  attr: repeated(1, () => CmdAttributeVO),
}) {}

export class CmdIdentityUpReqMsg extends message({}) {}

export class CmdIdentityUpRspMsg extends message({
  newIdentityRefId: optional(1, int32),
  reward: repeated(2, () => CmdItemVO),
}) {}

export class CmdIdentityDailyRewardReqMsg extends message({}) {}

export class CmdIdentityDailyRewardRspMsg extends message({
  reward: repeated(1, () => CmdItemVO),
}) {}

export class CmdLevelUpBC extends message({
  oldLevel: optional(1, int32),
  newLevel: optional(2, int32),
}) {}

export class CmdChangePlayerPersonalityReqMsg extends message({
  playerPersonality: optional(1, () => CmdPlayerPersonality),
}) {}

export class CmdChangePlayerPersonalityRspMsg extends message({
  playerPersonality: optional(1, () => CmdPlayerPersonality),
}) {}

export class CmdActiveDesignationReqMsg extends message({
  refId: optional(1, int32),
}) {}

export class CmdActiveDesignationRspMsg extends message({
  info: optional(1, () => CmdDesignationInfo),
}) {}

export class CmdDesignationNewBC extends message({
  info: repeated(1, () => CmdDesignationInfo),
}) {}

export class CmdDesignationOverBC extends message({
  refId: optional(1, int32),
}) {}

export class CmdChallengeCountBC extends message({}) {}

export class CmdPlayerModifyDeclarationReqMsg extends message({
  newDeclaration: optional(1, string),
}) {}

export class CmdPlayerModifyDeclarationRspMsg extends message({}) {}

export class CmdPlayerAppendInfoReqMsg extends message({}) {}

export class CmdPlayerAppendInfoRspMsg extends message({
  appends: repeated(1, () => CmdPlayerAppendVO),
}) {}

export class CmdPlayerAppendInfoSaveReqMsg extends message({
  append: optional(1, () => CmdPlayerAppendVO),
}) {}

export class CmdPlayerAppendInfoSaveRspMsg extends message({}) {}

export class CmdFuncOpenListReqMsg extends message({}) {}

export class CmdFuncOpenListRspMsg extends message({
  openTime: repeated(1, () => CmdFuncOpenInfo),
}) {}

export class CmdFuncOpenBC extends message({
  openTime: repeated(1, () => CmdFuncOpenInfo),
}) {}

export class CmdFuncCloseBC extends message({
  refId: repeated(1, int32),
}) {}

export class CmdFuncForeShowInfoReqMsg extends message({}) {}

export class CmdFuncForeShowInfoRspMsg extends message({
  infos: repeated(1, () => CmdFuncForeShowInfo),
}) {}

export class CmdFuncForeShowRewardReqMsg extends message({
  refId: optional(1, int32),
}) {}

export class CmdFuncForeShowRewardRspMsg extends message({
  info: optional(1, () => CmdFuncForeShowInfo),
  reward: repeated(2, () => CmdItemVO),
}) {}

export class CmdActivityNoticeSwitchReqMsg extends message({
  flag: optional(1, bool),
}) {}

export class CmdActivityNoticeSwitchRspMsg extends message({
  flag: optional(1, bool),
}) {}

export class CmdNoticeNewBC extends message({}) {}

export class CmdIosRatingReqMsg extends message({}) {}

export class CmdIosRatingBC extends message({}) {}

export class CmdPrankOtherReqMsg extends message({
  targetId: required(1, int32),
  prankOptId: required(2, int32),
}) {}

export class CmdPrankQueryReqMsg extends message({
  type: optional(1, int32),
}) {}

export class CmdGuideRecordReqMsg extends message({
  guideId: required(1, int32),
  groupId: required(2, int32),
  order: required(3, int32),
  canPass: required(4, bool),
  key: required(5, bool),
}) {}

export class CmdPlayerPrankBC extends message({
  prank: optional(1, () => CmdPrankInfo),
}) {}

export class CmdPrankOtherRspMsg extends message({
  prank: optional(1, () => CmdPrankInfo),
  reward: repeated(2, () => CmdItemVO),
}) {}

export class CmdPrankQueryRspMsg extends message({
  history: repeated(1, () => CmdPrankHistoryVO),
}) {}

export class CmdGuideRecordRspMsg extends message({}) {}

export class CmdPlayerRenameReqMsg extends message({
  nickname: required(1, string),
  newNickname: required(2, string),
  isCheckNickname: required(3, bool),
}) {}

export class CmdClickNewPlayerPersonalityReqMsg extends message({
  personality: repeated(1, () => NewPlayerPersonality),
}) {}

export class CmdSectionRecordReqMsg extends message({
  status: required(1, int32),
  dialogGroupId: required(2, int32),
  dialogueRefId: optional(3, int32),
  autoPlay: optional(4, bool),
  stageRefId: optional(5, int32),
  backSee: required(6, bool),
}) {}

export class NewPlayerPersonality extends message({
  type: optional(1, enumOf<typeof CmdPlayerPersonalityType>()),
  newPersonality: repeated(2, int32),
}) {}

export class CmdPlayerBC extends message({
  attr: repeated(1, () => CmdAttributeVO),
}) {}

export class CmdPlayerRenameRspMsg extends message({}) {}

export class CmdClickNewPlayerPersonalityRspMsg extends message({
  newPersonality: repeated(1, () => NewPlayerPersonality),
}) {}

export class CmdNewPlayerPersonalityBC extends message({
  newPersonality: repeated(1, () => NewPlayerPersonality),
}) {}

export class CmdSectionRecordRspMsg extends message({}) {}

export class CmdRedPointListReqMsg extends message({}) {}

export class CmdRedPointListRspMsg extends message({
  infos: repeated(1, () => CmdRedPointInfo),
}) {}

export class CmdRedPointListByTypeReqMsg extends message({
  types: repeated(1, int32),
}) {}

export class CmdRedPointListByTypeRspMsg extends message({
  infos: repeated(1, () => CmdRedPointInfo),
}) {}

export class CmdRedPointBC extends message({
  infos: repeated(1, () => CmdRedPointInfo),
}) {}

export class CmdRedPointClickReqMsg extends message({
  type: optional(1, enumOf<typeof CmdRedPointType>()),
  id: optional(2, string),
}) {}

export class CmdRedPointClickRspMsg extends message({
  infos: repeated(1, () => CmdRedPointInfo),
}) {}

export class CmdRedPointInfo extends message({
  type: optional(1, enumOf<typeof CmdRedPointType>()),
  show: optional(2, bool),
  extInfo: repeated(3, () => CmdRedPointExtInfo),
}) {}

export class CmdRedPointExtInfo extends message({
  id: optional(1, string),
  show: optional(2, bool),
}) {}

export class CmdDesignationInfo extends message({
  refId: optional(1, int32),
  days: optional(2, int32),
  active: optional(3, bool),
  overTime: optional(4, int64),
}) {}

export class CmdFuncOpenInfo extends message({
  refId: optional(1, int32),
  openTime: optional(2, int64),
}) {}

export class CmdFuncForeShowInfo extends message({
  refId: optional(1, int32),
  progress: optional(2, int64),
  state: optional(3, enumOf<typeof TaskState>()),
}) {}

export class CmdPrankHistoryVO extends message({
  baseInfo: optional(1, () => CmdOtherPlayerInfo),
  guildName: optional(2, string),
  time: optional(3, int64),
  refId: optional(4, int32),
}) {}

export class CmdNewPlayerPersonalityReqMsg extends message({}) {}

export class CmdNewPlayerPersonalityRspMsg extends message({
  newPersonality: repeated(1, () => NewPlayerPersonality),
}) {}

export class CmdPlayerGetAttrsReqMsg extends message({}) {}

export class CmdDesignationListReqMsg extends message({}) {}

export class CmdDesignationListRspMsg extends message({
  info: repeated(1, () => CmdDesignationInfo),
}) {}

export class CmdDesignationChangeBC extends message({
  info: optional(1, () => CmdDesignationInfo),
}) {}

export class CmdPlayerUseCdKeyReqMsg extends message({
  cdkey: optional(1, string),
}) {}

export class CmdPlayerUseCdKeyRspMsg extends message({}) {}

export class CmdIosRatingRspMsg extends message({}) {}
