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

/** Text that the client stores on the server under a key, such as a setting. */
export class CmdPlayerAppendVO extends message({
  key: optional(1, string),
  value: optional(2, string),
}) {}

/** Text that the client stores on the server under a name, such as a setting. */
export class DataNameInfo extends message({
  dataName: optional(1, string),
  data: optional(2, string),
}) {}

/** Stores a text on the server under a name. */
export class CmdPlayerSaveTempDataReqMsg extends message({
  data: required(2, () => DataNameInfo),
}) {}

/** Response after the server has stored a text from the client under a name. */
export class CmdPlayerSaveTempDataRspMsg extends message({}) {}

/** Requests a text that the client has stored under a name. */
export class CmdPlayerGetTempDataReqMsg extends message({
  playerId: optional(1, int32),
  dataName: required(2, string),
}) {}

/** Response with a text that the client has stored under a name. Empty if there is none. */
export class CmdPlayerGetTempDataRspMsg extends message({
  data: optional(1, () => DataNameInfo),
}) {}

/** Response with attributes that `CmdPlayerVO` lacks, such as the number of name changes. */
export class CmdPlayerGetAttrsRspMsg extends message({
  attr: repeated(1, () => CmdAttributeVO),
}) {}

/** Raises the player's identity (social rank) after the completion of its tasks. */
export class CmdIdentityUpReqMsg extends message({}) {}

/** Response with the player's new identity (social rank), and the reward for the completed tasks. */
export class CmdIdentityUpRspMsg extends message({
  newIdentityRefId: optional(1, int32),
  reward: repeated(2, () => CmdItemVO),
}) {}

/** Claims the daily pay for the player's identity (social rank). */
export class CmdIdentityDailyRewardReqMsg extends message({}) {}

/** Response with the daily pay for the player's identity (social rank). */
export class CmdIdentityDailyRewardRspMsg extends message({
  reward: repeated(1, () => CmdItemVO),
}) {}

/** The player has reached a higher level. */
export class CmdLevelUpBC extends message({
  oldLevel: optional(1, int32),
  newLevel: optional(2, int32),
}) {}

/** Puts on an avatar, frame, chat bubble or title. `refId` 0 takes off the current one. */
export class CmdChangePlayerPersonalityReqMsg extends message({
  playerPersonality: optional(1, () => CmdPlayerPersonality),
}) {}

/** Response with the avatar, frame, chat bubble or title that the player has put on or taken off. */
export class CmdChangePlayerPersonalityRspMsg extends message({
  playerPersonality: optional(1, () => CmdPlayerPersonality),
}) {}

/** Activates a title that the player has received. The title's duration begins now. */
export class CmdActiveDesignationReqMsg extends message({
  refId: optional(1, int32),
}) {}

/** Response with the activated title and its expiry time. */
export class CmdActiveDesignationRspMsg extends message({
  info: optional(1, () => CmdDesignationInfo),
}) {}

/** The player has received new titles. */
export class CmdDesignationNewBC extends message({
  info: repeated(1, () => CmdDesignationInfo),
}) {}

/** The player has lost a title, for example because the title has expired. */
export class CmdDesignationOverBC extends message({
  refId: optional(1, int32),
}) {}

/** Unused. */
export class CmdChallengeCountBC extends message({}) {}

/** Changes the motto in the player's profile. */
export class CmdPlayerModifyDeclarationReqMsg extends message({
  newDeclaration: optional(1, string),
}) {}

/** Response after the player has changed the motto in the profile. */
export class CmdPlayerModifyDeclarationRspMsg extends message({}) {}

/** Requests all texts that the client has stored with `CmdPlayerAppendInfoSaveReqMsg`. */
export class CmdPlayerAppendInfoReqMsg extends message({}) {}

/** Response with all texts that the client has stored with `CmdPlayerAppendInfoSaveReqMsg`. */
export class CmdPlayerAppendInfoRspMsg extends message({
  appends: repeated(1, () => CmdPlayerAppendVO),
}) {}

/** Stores a text on the server under a key. The client loads all of them at login. */
export class CmdPlayerAppendInfoSaveReqMsg extends message({
  append: optional(1, () => CmdPlayerAppendVO),
}) {}

/** Response after the server has stored a text that the client loads at each login. */
export class CmdPlayerAppendInfoSaveRspMsg extends message({}) {}

/** Requests the game features that are unlocked for the player. */
export class CmdFuncOpenListReqMsg extends message({}) {}

/** Response with the game features that are unlocked for the player. */
export class CmdFuncOpenListRspMsg extends message({
  openTime: repeated(1, () => CmdFuncOpenInfo),
}) {}

/** Game features have been unlocked for the player. */
export class CmdFuncOpenBC extends message({
  openTime: repeated(1, () => CmdFuncOpenInfo),
}) {}

/** Temporary game features have ended for the player. */
export class CmdFuncCloseBC extends message({
  refId: repeated(1, int32),
}) {}

/** Requests the state of the game features that are announced before they unlock. */
export class CmdFuncForeShowInfoReqMsg extends message({}) {}

/** Response with the game features that are announced before they unlock, and the state of their rewards. */
export class CmdFuncForeShowInfoRspMsg extends message({
  infos: repeated(1, () => CmdFuncForeShowInfo),
}) {}

/** Claims the reward for an announced game feature that has been unlocked. */
export class CmdFuncForeShowRewardReqMsg extends message({
  refId: optional(1, int32),
}) {}

/** Response with the reward for an announced game feature that has been unlocked. */
export class CmdFuncForeShowRewardRspMsg extends message({
  info: optional(1, () => CmdFuncForeShowInfo),
  reward: repeated(2, () => CmdItemVO),
}) {}

/** Turns the notices about activities after the login on or off. */
export class CmdActivityNoticeSwitchReqMsg extends message({
  flag: optional(1, bool),
}) {}

/** Response after the player has turned the notices about activities after the login on or off. */
export class CmdActivityNoticeSwitchRspMsg extends message({
  flag: optional(1, bool),
}) {}

/** The operators have published a notice. The client then loads the notice by HTTP. */
export class CmdNoticeNewBC extends message({}) {}

/** Unused request about rating the app. */
export class CmdIosRatingReqMsg extends message({}) {}

/** The client should ask the player to rate the app. */
export class CmdIosRatingBC extends message({}) {}

/** Plays a prank on another player. */
export class CmdPrankOtherReqMsg extends message({
  targetId: required(1, int32),
  prankOptId: required(2, int32),
}) {}

/** Requests the pranks or flowers that the player has received. */
export class CmdPrankQueryReqMsg extends message({
  /** 1 for flowers, 2 for pranks. */
  type: optional(1, int32),
}) {}

/** Saves the step that the player has completed in the beginner's guide. */
export class CmdGuideRecordReqMsg extends message({
  guideId: required(1, int32),
  groupId: required(2, int32),
  order: required(3, int32),
  canPass: required(4, bool),
  key: required(5, bool),
}) {}

/** A prank was played on a player of the same server. */
export class CmdPlayerPrankBC extends message({
  prank: optional(1, () => CmdPrankInfo),
}) {}

/** Response with the player's number of pranks today, and a reward. */
export class CmdPrankOtherRspMsg extends message({
  /** Latest prank on the sender of the request, not on the target. */
  prank: optional(1, () => CmdPrankInfo),
  reward: repeated(2, () => CmdItemVO),
}) {}

/** Response with the pranks or flowers that the player has received, and their senders. */
export class CmdPrankQueryRspMsg extends message({
  history: repeated(1, () => CmdPrankHistoryVO),
}) {}

/** Response after the server has saved the player's step in the beginner's guide. */
export class CmdGuideRecordRspMsg extends message({}) {}

/** Changes the player's name. */
export class CmdPlayerRenameReqMsg extends message({
  nickname: required(1, string),
  newNickname: required(2, string),
  isCheckNickname: required(3, bool),
}) {}

/** Marks all new avatars, frames, chat bubbles or titles as seen, by type. */
export class CmdClickNewPlayerPersonalityReqMsg extends message({
  personality: repeated(1, () => NewPlayerPersonality),
}) {}

/** Reports that a story dialogue has started, or that the player has finished or skipped one. */
export class CmdSectionRecordReqMsg extends message({
  /** 1 = started, 2 = skipped, 3 = finished. */
  status: required(1, int32),
  dialogGroupId: required(2, int32),
  dialogueRefId: optional(3, int32),
  autoPlay: optional(4, bool),
  stageRefId: optional(5, int32),
  /** Whether the player is watching an earlier dialogue again. */
  backSee: required(6, bool),
}) {}

/** Avatars, frames, chat bubbles or titles that the player hasn't looked at yet, by type. */
export class NewPlayerPersonality extends message({
  type: optional(1, enumOf<typeof CmdPlayerPersonalityType>()),
  newPersonality: repeated(2, int32),
}) {}

/** Attributes of the player have changed. Their keys are the field names of `CmdPlayerVO`. */
export class CmdPlayerBC extends message({
  attr: repeated(1, () => CmdAttributeVO),
}) {}

/** Response after the player's name was changed. */
export class CmdPlayerRenameRspMsg extends message({}) {}

/** Response with the avatars, frames, chat bubbles and titles that are still marked as new. */
export class CmdClickNewPlayerPersonalityRspMsg extends message({
  newPersonality: repeated(1, () => NewPlayerPersonality),
}) {}

/** The player has received a new avatar, frame, chat bubble or title. */
export class CmdNewPlayerPersonalityBC extends message({
  newPersonality: repeated(1, () => NewPlayerPersonality),
}) {}

/** Response after the client has reported the start or end of a story dialogue. */
export class CmdSectionRecordRspMsg extends message({}) {}

/** Requests the badges (red dots on icons) that the server controls. */
export class CmdRedPointListReqMsg extends message({}) {}

/** Response with the badges (red dots on icons) that the server controls. */
export class CmdRedPointListRspMsg extends message({
  infos: repeated(1, () => CmdRedPointInfo),
}) {}

/** Requests the badges of certain types. Never sent by this client. */
export class CmdRedPointListByTypeReqMsg extends message({
  types: repeated(1, int32),
}) {}

/** Response with the badges (red dots on icons) of certain types. Never requested by this client. */
export class CmdRedPointListByTypeRspMsg extends message({
  infos: repeated(1, () => CmdRedPointInfo),
}) {}

/** Badges (red dots on icons) have appeared or disappeared. */
export class CmdRedPointBC extends message({
  infos: repeated(1, () => CmdRedPointInfo),
}) {}

/** Reports a tap on a badge. Never sent by this client. */
export class CmdRedPointClickReqMsg extends message({
  type: optional(1, enumOf<typeof CmdRedPointType>()),
  id: optional(2, string),
}) {}

/** Response with badges (red dots on icons) after a tap on one. Never requested by this client. */
export class CmdRedPointClickRspMsg extends message({
  infos: repeated(1, () => CmdRedPointInfo),
}) {}

/** Type of a badge (red dot on an icon), and whether the badge is visible. */
export class CmdRedPointInfo extends message({
  type: optional(1, enumOf<typeof CmdRedPointType>()),
  show: optional(2, bool),
  /** Single badges, if the type has several. `show` is then true if any is visible. */
  extInfo: repeated(3, () => CmdRedPointExtInfo),
}) {}

/** One of several badges of the same type. */
export class CmdRedPointExtInfo extends message({
  id: optional(1, string),
  show: optional(2, bool),
}) {}

/** Title of the player, with its duration. */
export class CmdDesignationInfo extends message({
  refId: optional(1, int32),
  /** Duration in days, which begins with the activation; 0 for unlimited. */
  days: optional(2, int32),
  active: optional(3, bool),
  /** Expiry time in milliseconds since 1970; 0 if not activated or unlimited. */
  overTime: optional(4, int64),
}) {}

/** Game feature that is unlocked for the player, with the time of unlocking in milliseconds. */
export class CmdFuncOpenInfo extends message({
  refId: optional(1, int32),
  openTime: optional(2, int64),
}) {}

/** Game feature announced to the player in advance, and the state of the reward for unlocking. */
export class CmdFuncForeShowInfo extends message({
  refId: optional(1, int32),
  progress: optional(2, int64),
  state: optional(3, enumOf<typeof TaskState>()),
}) {}

/** Prank or flower that the player has received, and its sender. */
export class CmdPrankHistoryVO extends message({
  baseInfo: optional(1, () => CmdOtherPlayerInfo),
  guildName: optional(2, string),
  time: optional(3, int64),
  /** Kind of prank; 0 for a flower. */
  refId: optional(4, int32),
}) {}

/** Requests the avatars, frames, chat bubbles and titles that the player hasn't looked at yet. */
export class CmdNewPlayerPersonalityReqMsg extends message({}) {}

/** Response with the avatars, frames, chat bubbles and titles that the player hasn't looked at yet. */
export class CmdNewPlayerPersonalityRspMsg extends message({
  newPersonality: repeated(1, () => NewPlayerPersonality),
}) {}

/** Requests attributes that `CmdPlayerVO` lacks, such as the number of name changes. */
export class CmdPlayerGetAttrsReqMsg extends message({}) {}

/** Requests the player's titles. */
export class CmdDesignationListReqMsg extends message({}) {}

/** Response with the player's titles, including titles that aren't activated yet. */
export class CmdDesignationListRspMsg extends message({
  info: repeated(1, () => CmdDesignationInfo),
}) {}

/** The duration of a title has changed. */
export class CmdDesignationChangeBC extends message({
  info: optional(1, () => CmdDesignationInfo),
}) {}

/** Redeems a gift code. The reward arrives by in-game mail. */
export class CmdPlayerUseCdKeyReqMsg extends message({
  cdkey: optional(1, string),
}) {}

/** Response after the player has redeemed a gift code. The reward arrives by in-game mail. */
export class CmdPlayerUseCdKeyRspMsg extends message({}) {}

/** Unused. */
export class CmdIosRatingRspMsg extends message({}) {}
