import { OBSERVATORIES } from '#framework/enums/activities';
import { eOpenRefId as fn } from '#framework/enums/eOpenRefId';
import { CmdEnumActivityType as type } from '#protocol/net';

/** The kind of activity that the icon of a function stands for. */
export const KIND_OF_FUNCTION: Readonly<Record<number, type>> = {
  [fn.sevenHappy]: type.SevenHappy,
  [fn.CLOTHING_ACTIVITY1]: type.ClothingActivity,
  [fn.Questionnaire]: type.Question,
  [fn.DOUBLE_SEVENTH_FESTIVAL]: type.DoubleSeventhFestival,
  [fn.CLOTHING_ACTIVITY_MOON_CLOUD]: type.tailor,
  [fn.COMMON_CLOTHING_ACTIVITY]: type.commonClothingActivity,
  [fn.rechargeEgg]: type.rechargeEgg,
  [fn.DyCumulativeCharge]: type.DyCumulativeCharge,
  [fn.CyclicityActivity]: type.CyclicityActivity,
  [fn.VipClothingActivity]: type.vipClothingActivity,
  [fn.farmActivity]: type.farmActivity,
  [fn.guildBargain]: type.guildBargain,
  [fn.ClothesShow]: type.ClothesShow,
  [fn.LimitLottery]: type.LimitLottery,
  [fn.DiamondConsume]: type.DiamondConsume,
  [fn.LimitBene]: type.LimitBenefits,
  [fn.ForwardRank]: type.ForwardRank,
  [fn.DynamicTreasure]: type.Treasure,
  [fn.Flop]: type.Flop,
  [fn.Pucky]: type.Pucky,
  [fn.GlazedPagoda]: type.GlazedPagoda,
  [fn.Cornucopia]: type.treasure_Pot,
  [fn.limitActivity]: type.DyLimitRewardActivity,
  [fn.BuildingStar]: type.buildingStar,
  [fn.Feast]: type.reception,
  [fn.DressSale]: type.GarmentShop,
  [fn.PayPuzzle]: type.PayPuzzle,
  [fn.NormalClothing]: type.normalClothing,
  [fn.guildName]: type.DyGuildName,
  [fn.SpringFestival]: type.SpringFestival,
  [fn.Talaash]: type.PetActivity,
};

/** Further icons that go with an activity, but keep a name and a picture of their own. */
export const GOES_WITH: Readonly<Record<number, type>> = {
  [fn.limitCaravan]: type.TravelMerchant,
  [fn.easyPass]: type.EasyPassActivity,
  [fn.sevenDayActivity]: type.SevenDayActivity,
  [fn.guildMass]: type.DyGuildMassTask,
  [fn.SelectShop]: type.selectShop,
  [fn.StochasticRecharge]: type.StochasticRechargeActivity,
  [fn.climbing]: type.Climbing,
  [fn.dyOneYuanBuy]: type.OneYuanBuyActivity,
  [fn.dyLimitBuyGift]: type.LimitBuyGiftActivity,
  [fn.dyRechargeActivity]: type.DailyRecharge,
  [fn.DirectBuy]: type.HorsePet,
  [fn.DirectBuy1]: type.HorsePet,
};

/** Several of these may run at once, each with an icon of its own. */
export const SEVERAL: readonly number[] = [
  ...OBSERVATORIES,
  fn.kfLimitRank1,
  fn.kfLimitRank2,
  fn.kfLimitQingBao,
  fn.kfLimitShihui,
  fn.kfLimitHeSuan,
  fn.kfSpring,
  fn.limitTimeConsume1,
  fn.limitTimeConsume2,
  fn.limitTimeConsume3,
  fn.limitTimeConsume4,
];
