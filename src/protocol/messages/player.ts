import { bool, enumOf, int32, int64, message, optional, repeated, required, string } from '../message';
import { CmdOtherPlayerInfo } from './friends';
import { CmdAttributeVO, CmdItemVO } from './items';
import { CmdPlayerPersonality, type CmdPlayerPersonalityType, CmdPrankInfo } from './player-record';
import type { TaskState } from './tasks';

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
