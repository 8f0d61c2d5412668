import { bool, enumOf, int32, int64, message, optional, repeated, required, string } from '../message';
import { CmdBattleResultInfo } from './battle';
import { CmdItemVO } from './items';
import type { TaskState } from './tasks';

export enum CmdEnumActivityType {
  SevenHappy = 0,
  ClothingActivity = 1,
  Question = 2,
  tailor = 3,
  kfRankActivity = 4,
  commonClothingActivity = 5,
  activityPump = 6,
  DoubleSeventhFestival = 7,
  TravelMerchant = 8,
  Pucky = 9,
  CyclicityActivity = 10,
  GlazedPagoda = 11,
  Flop = 12,
  PetActivity = 13,
  kfLimitRankActivity = 14,
  rechargeEgg = 15,
  selectShop = 16,
  DyCumulativeCharge = 17,
  vipClothingActivity = 18,
  farmActivity = 19,
  guildBargain = 20,
  ClothesShow = 21,
  LimitBenefits = 22,
  LimitLottery = 23,
  DiamondConsume = 24,
  ForwardRank = 25,
  HorsePet = 26,
  SevenDayActivity = 27,
  LimitRankActivity = 28,
  LimitBuyGiftActivity = 29,
  RankActivity = 30,
  OneYuanBuyActivity = 31,
  DailyRecharge = 32,
  AccRecharge = 33,
  SignInRecharge = 34,
  FirstCharge = 35,
  GrowFundActivity = 36,
  DyLimitRewardActivity = 37,
  EasyPassActivity = 38,
  Treasure = 39,
  DyGuildMassTask = 40,
  TalentTaskActivity = 41,
  StochasticRechargeActivity = 42,
  kfGuildRankActivity = 43,
  buildingStar = 44,
  observatory = 45,
  reception = 46,
  normalClothing = 47,
  treasure_Pot = 48,
  GarmentShop = 49,
  Climbing = 50,
  PayPuzzle = 51,
  DyGuildName = 52,
  SpringFestival = 53,
  BuildingStarNew = 54,
  Wish = 55,
}

export enum CmdOperationCode {
  UnKnown = 0,
  Gain_AccRecharge_Rewards = 1,
  Gain_GoldenTouch_Reward = 2,
}

/** Requests the guests of the banquet for the winners of contests. */
export class CmdDynamicBanquetInfoReqMsg extends message({}) {}

/** Asks a contest winner at the banquet for advice, which brings a reward. */
export class CmdDynamicBanquetTakeRewardReqMsg extends message({
  /** Id of the title that the winner holds. */
  index: required(1, int32),
}) {}

/** Unused. */
export class CmdDynamicBanquetNewsReqMsg extends message({}) {}

/** Contest winner at the banquet. */
export class CmdBanquetInfo extends message({
  index: optional(1, int32),
  playerName: optional(2, string),
  prestige: optional(3, int64),
  clothingRefId: repeated(4, int32),
}) {}

/** Unused. */
export class CmdBanquetNews extends message({}) {}

/** Response with the contest winners at the banquet, and the one that the player has asked for advice. */
export class CmdDynamicBanquetInfoRspMsg extends message({
  /** Id of the title whose holder the player has asked for advice; 0 for none. */
  index: optional(1, int32),
  /** End of the last contest in milliseconds since 1970; 0 for none. */
  lastActivityEndTime: optional(2, int64),
  info: repeated(3, () => CmdBanquetInfo),
}) {}

/** Response with the reward for asking a contest winner at the banquet for advice. */
export class CmdDynamicBanquetTakeRewardRspMsg extends message({
  index: optional(1, int32),
  reward: repeated(2, () => CmdItemVO),
}) {}

/** Unused. */
export class CmdDynamicBanquetNewsRspMsg extends message({}) {}

/** Requests the floors that the player has completed in the tower activity. */
export class CmdClimbingInfoReqMsg extends message({
  activityId: required(1, string),
}) {}

/** Response with the ids of the floors that the player has completed in the tower activity. */
export class CmdClimbingInfoRspMsg extends message({
  rewardIds: repeated(1, int32),
}) {}

/** Completes the next floor of the tower: fights the rivals there or takes the treasure. */
export class CmdClimbingReqMsg extends message({
  activityId: required(1, string),
  refId: required(2, int32),
}) {}

/** Response with the reward and, if there were rivals, the battle report. */
export class CmdClimbingRspMsg extends message({
  result: optional(1, () => CmdBattleResultInfo),
  reward: repeated(2, () => CmdItemVO),
}) {}

/** Requests the limited-time activities that are running for the player. */
export class CmdGetDynamicActivityInfoReqMsg extends message({}) {}

/** Response with the limited-time activities that are running for the player. */
export class CmdGetDynamicActivityInfoRspMsg extends message({
  dynamicActivityInfo: repeated(1, () => CmdDynamicActivityInfo),
}) {}

/** Limited-time activity scheduled by the operators. Times are in milliseconds since 1970. */
export class CmdDynamicActivityInfo extends message({
  activityId: optional(1, string),
  activityName: optional(2, string),
  activityType: optional(3, enumOf<typeof CmdEnumActivityType>()),
  order: optional(4, int32),
  isOpen: optional(5, bool),
  openTime: optional(6, int64),
  startTime: optional(7, int64),
  endTime: optional(8, int64),
  awardStartTime: optional(9, int64),
  awardEndTime: optional(10, int64),
  closeTime: optional(11, int64),
  title: optional(12, string),
  description: optional(13, string),
  /** JSON object with the activity's design tables: file names and their JSON texts. */
  extJsons: optional(14, string),
  icon: optional(15, string),
  headDescription: optional(16, string),
  headTitle: optional(17, string),
  headTitleDesc: optional(18, string),
  /** Additional settings, whose format depends on the activity type. */
  extend: optional(19, string),
  activityLogo: optional(20, string),
  giftIcon: optional(21, string),
  buttonIcon1: optional(22, string),
  buttonIcon2: optional(23, string),
  buttonIcon3: optional(24, string),
  mainIcon: optional(25, string),
}) {}

/** Requests the player's state in an activity. Never sent by this client. */
export class CmdGetPlayerDynamicActivityInfoReqMsg extends message({
  activityId: required(1, string),
}) {}

/** Unused. */
export class CmdGetPlayerDynamicActivityInfoRspMsg extends message({}) {}

/** Performs a `CmdOperationCode` in an activity. Never sent by this client. */
export class CmdDynamicActivityOtherOperationReqMsg extends message({
  activityId: required(1, string),
  operationCode: required(2, int32),
  operationParam: optional(3, string),
}) {}

/** Unused. */
export class CmdDynamicActivityOtherOperationRspMsg extends message({}) {}

/** An activity has been added for the player, or has changed. */
export class CmdDynamicActivityAddOrUpdateBC extends message({
  dynamicActivityInfo: optional(1, () => CmdDynamicActivityInfo),
}) {}

/** An activity has closed or was withdrawn. */
export class CmdDynamicActivityDeleteBC extends message({
  activityId: optional(1, string),
}) {}

/** Unused. */
export class CmdPlayerDynamicInfoChangeBC extends message({}) {}

/** Requests today's purchases from an activity that sells one pack for real money. */
export class CmdHorsePetInfoReqMsg extends message({
  activityId: optional(1, string),
}) {}

/** Response with today's purchases from an activity that sells one pack for real money. */
export class CmdHorsePetInfoRspMsg extends message({
  gift: repeated(1, () => CmdHorsePetGiftInfo),
}) {}

/** The player has bought the pack of an activity that sells one pack for real money. */
export class CmdHorsePetInfoBuyBC extends message({
  activityId: optional(1, string),
  gift: optional(2, () => CmdHorsePetGiftInfo),
  reward: repeated(3, () => CmdItemVO),
}) {}

/** Requests the player's purchases from the travelling merchant. */
export class CmdTravelMerchantGiftInfoInfoReqMsg extends message({}) {}

/** Buys a pack from the travelling merchant for items. */
export class CmdTravelMerchantGiftBuyReqMsg extends message({
  activityId: required(1, string),
  giftRefId: required(2, int32),
}) {}

/** Pack of the travelling merchant, with the number of purchases. */
export class CmdTravelMerchantGift extends message({
  activityId: optional(1, string),
  giftRefId: optional(2, int32),
  buyCount: optional(3, int32),
  reward: repeated(4, () => CmdItemVO),
}) {}

/** Response with the packs that the player has bought from the travelling merchant, and their numbers. */
export class CmdTravelMerchantGiftInfoInfoRspMsg extends message({
  gifts: repeated(1, () => CmdTravelMerchantGift),
}) {}

/** The player has bought a pack from the travelling merchant for real money. */
export class CmdTravelMerchantGiftBuyBC extends message({
  gift: optional(1, () => CmdTravelMerchantGift),
}) {}

/** Response with the contents of a pack that the player has bought from the travelling merchant. */
export class CmdTravelMerchantGiftBuyRspMsg extends message({
  activityId: optional(1, string),
  giftRefId: optional(2, int32),
  reward: repeated(3, () => CmdItemVO),
}) {}

/** Requests the state of an activity that rewards one kind of progress. */
export class CmdDyLimitRewardActivityInfoReqMsg extends message({
  activityId: optional(1, string),
}) {}

/** Claims rewards of an activity for one kind of progress, such as login days. */
export class CmdDyLimitRewardActivityRewardReqMsg extends message({
  activityId: required(1, string),
  /** Id of the reward; 0 claims all available rewards. */
  refId: optional(2, int32),
}) {}

/** Response with the rewards that the player has claimed for one kind of progress, such as login days. */
export class CmdDyLimitRewardActivityRewardRspMsg extends message({
  /** Ids of all rewards of the activity that the player has claimed so far. */
  refId: repeated(1, int32),
  reward: repeated(2, () => CmdItemVO),
}) {}

/** Requests the payment puzzle. Each day with enough payments unlocks a piece of a picture. */
export class CmdPayPuzzleInfoReqMsg extends message({
  activityId: required(1, string),
}) {}

/** Claims the reward for an unlocked piece of the payment puzzle. */
export class CmdPayPuzzleTaskRewardReqMsg extends message({
  activityId: required(1, string),
  tab: required(2, int32),
  taskRefId: required(3, int32),
}) {}

/** Claims the reward for a complete picture of the payment puzzle. */
export class CmdPayPuzzleBigRewardReqMsg extends message({
  activityId: required(1, string),
  tab: required(2, int32),
}) {}

/** The player's progress in all pictures of the payment puzzle. */
export class CmdPayPuzzleInfo extends message({
  tabInfos: repeated(1, () => CmdPayPuzzleTabInfo),
}) {}

/** The player's progress in one picture of the payment puzzle. */
export class CmdPayPuzzleTabInfo extends message({
  tab: optional(1, int32),
  tasks: repeated(2, () => CmdPayPuzzleTabTask),
  isBigReward: optional(3, bool),
}) {}

/** Piece in a picture of the payment puzzle. */
export class CmdPayPuzzleTabTask extends message({
  taskId: optional(1, int32),
  state: optional(2, enumOf<typeof TaskState>()),
  /** Amount paid today in yuan. For an unlocked piece, the required amount. */
  progress: optional(3, int64),
}) {}

/** Response with the player's progress in all pictures of the payment puzzle. */
export class CmdPayPuzzleInfoRspMsg extends message({
  info: optional(1, () => CmdPayPuzzleInfo),
}) {}

/** Response with the reward for a piece of the payment puzzle, and the piece's new state. */
export class CmdPayPuzzleTaskRewardRspMsg extends message({
  tab: optional(1, int32),
  task: optional(2, () => CmdPayPuzzleTabTask),
  reward: repeated(3, () => CmdItemVO),
}) {}

/** Response with the reward for a complete picture of the payment puzzle. */
export class CmdPayPuzzleBigRewardRspMsg extends message({
  tab: optional(1, int32),
  isBigReward: optional(2, bool),
  reward: repeated(3, () => CmdItemVO),
}) {}

/** A payment has changed the player's progress in the payment puzzle. */
export class CmdPayPuzzleTaskChangeBC extends message({
  info: optional(1, () => CmdPayPuzzleInfo),
}) {}

/** Requests the state of the operators' questionnaire. */
export class CmdQuestionInfoReqMsg extends message({}) {}

/** Submits the player's answers to the operators' questionnaire. */
export class CmdQuestionCommitReqMsg extends message({
  activityId: required(1, string),
  answer: repeated(2, () => CmdQuestionAnswer),
}) {}

/** Claims the reward for answering the operators' questionnaire. */
export class CmdQuestionTakeRewardReqMsg extends message({
  activityId: required(1, string),
}) {}

/** Declines to answer the operators' questionnaire. */
export class CmdQuestionExitReqMsg extends message({
  activityId: required(1, string),
  answer: repeated(2, () => CmdQuestionAnswer),
}) {}

/** Answer to a question of the operators' questionnaire. */
export class CmdQuestionAnswer extends message({
  questionId: optional(1, int32),
  options: repeated(2, int32),
  text: optional(3, string),
}) {}

/** Response that contains whether the questionnaire is finished, and whether its reward is claimed or forgone. */
export class CmdQuestionInfoRspMsg extends message({
  activityId: optional(1, string),
  /** Whether the player has claimed the reward or has declined to answer. */
  reward: optional(2, bool),
  /** Whether the player has submitted the answers or has declined to answer. */
  commit: optional(3, bool),
}) {}

/** Response after the server has saved the player's answers to the operators' questionnaire. */
export class CmdQuestionCommitRspMsg extends message({}) {}

/** Response after the player has declined to answer the operators' questionnaire. */
export class CmdQuestionExitRspMsg extends message({}) {}

/** Response with the reward for answering the operators' questionnaire. */
export class CmdQuestionTakeRewardRspMsg extends message({
  reward: repeated(1, () => CmdItemVO),
}) {}

/** Pack that an activity sells for real money, with the number of purchases today. */
export class CmdHorsePetGiftInfo extends message({
  refId: optional(1, int32),
  buyCountDaily: optional(2, int32),
}) {}

/** The player's progress and claimed rewards in an activity for one kind of progress. */
export class CmdDyLimitRewardActivityVO extends message({
  progress: optional(1, int64),
  receivedGiftRefId: repeated(2, int32),
  /** Highest power or income, if the activity rewards their growth; otherwise empty. */
  extInfo: optional(3, string),
}) {}

/** Response with progress and claimed rewards in an activity that rewards one kind of progress. */
export class CmdDyLimitRewardActivityInfoRspMsg extends message({
  info: optional(1, () => CmdDyLimitRewardActivityVO),
}) {}

/** The player has made progress in an activity that rewards one kind of progress. */
export class CmdDyLimitRewardActivityUpdateBC extends message({
  activityId: optional(1, string),
  info: optional(2, () => CmdDyLimitRewardActivityVO),
}) {}
