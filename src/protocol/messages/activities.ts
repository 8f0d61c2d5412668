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

export class CmdDynamicBanquetInfoReqMsg extends message({}) {}

export class CmdDynamicBanquetTakeRewardReqMsg extends message({
  index: required(1, int32),
}) {}

export class CmdDynamicBanquetNewsReqMsg extends message({}) {}

export class CmdBanquetInfo extends message({
  index: optional(1, int32),
  playerName: optional(2, string),
  prestige: optional(3, int64),
  clothingRefId: repeated(4, int32),
}) {}

export class CmdBanquetNews extends message({}) {}

export class CmdDynamicBanquetInfoRspMsg extends message({
  index: optional(1, int32),
  lastActivityEndTime: optional(2, int64),
  info: repeated(3, () => CmdBanquetInfo),
}) {}

export class CmdDynamicBanquetTakeRewardRspMsg extends message({
  index: optional(1, int32),
  reward: repeated(2, () => CmdItemVO),
}) {}

export class CmdDynamicBanquetNewsRspMsg extends message({}) {}

export class CmdClimbingInfoReqMsg extends message({
  activityId: required(1, string),
}) {}

export class CmdClimbingInfoRspMsg extends message({
  rewardIds: repeated(1, int32),
}) {}

export class CmdClimbingReqMsg extends message({
  activityId: required(1, string),
  refId: required(2, int32),
}) {}

export class CmdClimbingRspMsg extends message({
  result: optional(1, () => CmdBattleResultInfo),
  reward: repeated(2, () => CmdItemVO),
}) {}

export class CmdGetDynamicActivityInfoReqMsg extends message({}) {}

export class CmdGetDynamicActivityInfoRspMsg extends message({
  dynamicActivityInfo: repeated(1, () => CmdDynamicActivityInfo),
}) {}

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
  extJsons: optional(14, string),
  icon: optional(15, string),
  headDescription: optional(16, string),
  headTitle: optional(17, string),
  headTitleDesc: optional(18, string),
  extend: optional(19, string),
  activityLogo: optional(20, string),
  giftIcon: optional(21, string),
  buttonIcon1: optional(22, string),
  buttonIcon2: optional(23, string),
  buttonIcon3: optional(24, string),
  mainIcon: optional(25, string),
}) {}

export class CmdGetPlayerDynamicActivityInfoReqMsg extends message({
  activityId: required(1, string),
}) {}

export class CmdGetPlayerDynamicActivityInfoRspMsg extends message({}) {}

export class CmdDynamicActivityOtherOperationReqMsg extends message({
  activityId: required(1, string),
  operationCode: required(2, int32),
  operationParam: optional(3, string),
}) {}

export class CmdDynamicActivityOtherOperationRspMsg extends message({}) {}

export class CmdDynamicActivityAddOrUpdateBC extends message({
  dynamicActivityInfo: optional(1, () => CmdDynamicActivityInfo),
}) {}

export class CmdDynamicActivityDeleteBC extends message({
  activityId: optional(1, string),
}) {}

export class CmdPlayerDynamicInfoChangeBC extends message({}) {}

export class CmdHorsePetInfoReqMsg extends message({
  activityId: optional(1, string),
}) {}

export class CmdHorsePetInfoRspMsg extends message({
  gift: repeated(1, () => CmdHorsePetGiftInfo),
}) {}

export class CmdHorsePetInfoBuyBC extends message({
  activityId: optional(1, string),
  gift: optional(2, () => CmdHorsePetGiftInfo),
  reward: repeated(3, () => CmdItemVO),
}) {}

export class CmdTravelMerchantGiftInfoInfoReqMsg extends message({}) {}

export class CmdTravelMerchantGiftBuyReqMsg extends message({
  activityId: required(1, string),
  giftRefId: required(2, int32),
}) {}

export class CmdTravelMerchantGift extends message({
  activityId: optional(1, string),
  giftRefId: optional(2, int32),
  buyCount: optional(3, int32),
  reward: repeated(4, () => CmdItemVO),
}) {}

export class CmdTravelMerchantGiftInfoInfoRspMsg extends message({
  gifts: repeated(1, () => CmdTravelMerchantGift),
}) {}

export class CmdTravelMerchantGiftBuyBC extends message({
  gift: optional(1, () => CmdTravelMerchantGift),
}) {}

export class CmdTravelMerchantGiftBuyRspMsg extends message({
  activityId: optional(1, string),
  giftRefId: optional(2, int32),
  reward: repeated(3, () => CmdItemVO),
}) {}

export class CmdDyLimitRewardActivityInfoReqMsg extends message({
  activityId: optional(1, string),
}) {}

export class CmdDyLimitRewardActivityRewardReqMsg extends message({
  activityId: required(1, string),
  refId: optional(2, int32),
}) {}

export class CmdDyLimitRewardActivityRewardRspMsg extends message({
  refId: repeated(1, int32),
  reward: repeated(2, () => CmdItemVO),
}) {}

export class CmdPayPuzzleInfoReqMsg extends message({
  activityId: required(1, string),
}) {}

export class CmdPayPuzzleTaskRewardReqMsg extends message({
  activityId: required(1, string),
  tab: required(2, int32),
  taskRefId: required(3, int32),
}) {}

export class CmdPayPuzzleBigRewardReqMsg extends message({
  activityId: required(1, string),
  tab: required(2, int32),
}) {}

export class CmdPayPuzzleInfo extends message({
  tabInfos: repeated(1, () => CmdPayPuzzleTabInfo),
}) {}

export class CmdPayPuzzleTabInfo extends message({
  tab: optional(1, int32),
  tasks: repeated(2, () => CmdPayPuzzleTabTask),
  isBigReward: optional(3, bool),
}) {}

export class CmdPayPuzzleTabTask extends message({
  taskId: optional(1, int32),
  state: optional(2, enumOf<typeof TaskState>()),
  progress: optional(3, int64),
}) {}

export class CmdPayPuzzleInfoRspMsg extends message({
  info: optional(1, () => CmdPayPuzzleInfo),
}) {}

export class CmdPayPuzzleTaskRewardRspMsg extends message({
  tab: optional(1, int32),
  task: optional(2, () => CmdPayPuzzleTabTask),
  reward: repeated(3, () => CmdItemVO),
}) {}

export class CmdPayPuzzleBigRewardRspMsg extends message({
  tab: optional(1, int32),
  isBigReward: optional(2, bool),
  reward: repeated(3, () => CmdItemVO),
}) {}

export class CmdPayPuzzleTaskChangeBC extends message({
  info: optional(1, () => CmdPayPuzzleInfo),
}) {}

export class CmdQuestionInfoReqMsg extends message({}) {}

export class CmdQuestionCommitReqMsg extends message({
  activityId: required(1, string),
  answer: repeated(2, () => CmdQuestionAnswer),
}) {}

export class CmdQuestionTakeRewardReqMsg extends message({
  activityId: required(1, string),
}) {}

export class CmdQuestionExitReqMsg extends message({
  activityId: required(1, string),
  answer: repeated(2, () => CmdQuestionAnswer),
}) {}

export class CmdQuestionAnswer extends message({
  questionId: optional(1, int32),
  options: repeated(2, int32),
  text: optional(3, string),
}) {}

export class CmdQuestionInfoRspMsg extends message({
  activityId: optional(1, string),
  reward: optional(2, bool),
  commit: optional(3, bool),
}) {}

export class CmdQuestionCommitRspMsg extends message({}) {}

export class CmdQuestionExitRspMsg extends message({}) {}

export class CmdQuestionTakeRewardRspMsg extends message({
  reward: repeated(1, () => CmdItemVO),
}) {}

export class CmdHorsePetGiftInfo extends message({
  refId: optional(1, int32),
  buyCountDaily: optional(2, int32),
}) {}

export class CmdDyLimitRewardActivityVO extends message({
  progress: optional(1, int64),
  receivedGiftRefId: repeated(2, int32),
  extInfo: optional(3, string),
}) {}

export class CmdDyLimitRewardActivityInfoRspMsg extends message({
  info: optional(1, () => CmdDyLimitRewardActivityVO),
}) {}

export class CmdDyLimitRewardActivityUpdateBC extends message({
  activityId: optional(1, string),
  info: optional(2, () => CmdDyLimitRewardActivityVO),
}) {}
