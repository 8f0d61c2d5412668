import { eOpenRefId } from '../enums/eOpenRefId';

/**
 * Ids of navigation targets: views that buttons in tips, tasks and activities open. The main view of a game feature has
 * the same id as the feature.
 */
export const eGetWayType = {
  ACQUISITION: eOpenRefId.acquisition,
  COLOURED_GLAZE: eOpenRefId.colouredGlaze,
  DiamondConsume: eOpenRefId.DiamondConsume,
  DyFirstRecharge: eOpenRefId.dyFirstCharge,
  ForwardRank: eOpenRefId.ForwardRank,
  guildPublicity: eOpenRefId.guildPublicity,
  kfStall: eOpenRefId.kfStall,
  mainShop: eOpenRefId.shop,
  Monthly_Card: eOpenRefId.monthCard,
  PET_LOTTERY: eOpenRefId.petLottery,
  privilegeWeekly: eOpenRefId.privilegeWeeklyCard,
  RECHARGE_DIAMOND: eOpenRefId.diamondsRecharge,
  SILK_ROAD: eOpenRefId.SilkRoad,
  TALENT: eOpenRefId.talent,
  TALENT_SHOP: eOpenRefId.talentShop,
  VipChargeGift: eOpenRefId.VipChargeGift,
  DIAMOND_WISH: 9001,
  SILVER_WISH: 9002,
  farmActivityTask: 9003,
  farmActivityGift: 9004,
  Fu_Zhuan_Dian: 9005,
  SoulmateShop: 9007,
  RANK_ACTIVITY_GIFT: 9008,
  InvestShop: 12101,
} as const;
