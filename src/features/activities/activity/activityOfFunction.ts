import { OBSERVATORY_FEATURES } from '#framework/enums/activities';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdEnumActivityType as type } from '#protocol/net';

/** Activity type by game feature. The feature's icon shows the running activity, and is hidden if there is none. */
export const ACTIVITY_OF_FEATURE: Readonly<Record<number, type>> = {
  [eOpenRefId.sevenHappy]: type.SevenHappy,
  [eOpenRefId.CLOTHING_ACTIVITY1]: type.ClothingActivity,
  [eOpenRefId.Questionnaire]: type.Question,
  [eOpenRefId.DOUBLE_SEVENTH_FESTIVAL]: type.DoubleSeventhFestival,
  [eOpenRefId.CLOTHING_ACTIVITY_MOON_CLOUD]: type.tailor,
  [eOpenRefId.COMMON_CLOTHING_ACTIVITY]: type.commonClothingActivity,
  [eOpenRefId.rechargeEgg]: type.rechargeEgg,
  [eOpenRefId.DyCumulativeCharge]: type.DyCumulativeCharge,
  [eOpenRefId.CyclicityActivity]: type.CyclicityActivity,
  [eOpenRefId.VipClothingActivity]: type.vipClothingActivity,
  [eOpenRefId.farmActivity]: type.farmActivity,
  [eOpenRefId.guildBargain]: type.guildBargain,
  [eOpenRefId.ClothesShow]: type.ClothesShow,
  [eOpenRefId.LimitLottery]: type.LimitLottery,
  [eOpenRefId.DiamondConsume]: type.DiamondConsume,
  [eOpenRefId.LimitBene]: type.LimitBenefits,
  [eOpenRefId.ForwardRank]: type.ForwardRank,
  [eOpenRefId.DynamicTreasure]: type.Treasure,
  [eOpenRefId.Flop]: type.Flop,
  [eOpenRefId.Pucky]: type.Pucky,
  [eOpenRefId.GlazedPagoda]: type.GlazedPagoda,
  [eOpenRefId.Cornucopia]: type.treasure_Pot,
  [eOpenRefId.limitActivity]: type.DyLimitRewardActivity,
  [eOpenRefId.BuildingStar]: type.buildingStar,
  [eOpenRefId.Feast]: type.reception,
  [eOpenRefId.DressSale]: type.GarmentShop,
  [eOpenRefId.PayPuzzle]: type.PayPuzzle,
  [eOpenRefId.NormalClothing]: type.normalClothing,
  [eOpenRefId.guildName]: type.DyGuildName,
  [eOpenRefId.SpringFestival]: type.SpringFestival,
  [eOpenRefId.Talaash]: type.PetActivity,
};

/** Activity type by game feature, for features whose icons don't change to the activity's name and picture. */
export const RELATED_ACTIVITY: Readonly<Record<number, type>> = {
  [eOpenRefId.limitCaravan]: type.TravelMerchant,
  [eOpenRefId.easyPass]: type.EasyPassActivity,
  [eOpenRefId.sevenDayActivity]: type.SevenDayActivity,
  [eOpenRefId.guildMass]: type.DyGuildMassTask,
  [eOpenRefId.SelectShop]: type.selectShop,
  [eOpenRefId.StochasticRecharge]: type.StochasticRechargeActivity,
  [eOpenRefId.climbing]: type.Climbing,
  [eOpenRefId.dyOneYuanBuy]: type.OneYuanBuyActivity,
  [eOpenRefId.dyLimitBuyGift]: type.LimitBuyGiftActivity,
  [eOpenRefId.dyRechargeActivity]: type.DailyRecharge,
  [eOpenRefId.DirectBuy]: type.HorsePet,
  [eOpenRefId.DirectBuy1]: type.HorsePet,
};

/** Game features that can have several activities at the same time, each with its own icon. */
export const MULTI_ACTIVITY_FEATURES: readonly number[] = [
  ...OBSERVATORY_FEATURES,
  eOpenRefId.kfLimitRank1,
  eOpenRefId.kfLimitRank2,
  eOpenRefId.kfLimitQingBao,
  eOpenRefId.kfLimitShihui,
  eOpenRefId.kfLimitHeSuan,
  eOpenRefId.kfSpring,
  eOpenRefId.limitTimeConsume1,
  eOpenRefId.limitTimeConsume2,
  eOpenRefId.limitTimeConsume3,
  eOpenRefId.limitTimeConsume4,
];
