export enum eShopId {
  HundredGoodsShop = 1,
  TalentRandomShop = 2,
  TalentFixShop = 3,
  VehicleShop = 4,
  VehicleDecorateShop = 5,
  ClothesShop = 6,
  ArenaShop = 7,
  DiamondShopSecondPage = 8,
  GuildShop = 15,
  WishTreeShop = 20,
  ColouredGlaze = 22,
  SoulmateClothesShop1 = 16,
  SoulmateClothesShop2 = 17,
  SoulmateClothesShop3 = 18,
  SoulmateClothesShop4 = 19,
  FarmShop = 21,
  SoulmateMeetShop1 = 23,
  SoulmateMeetShop2 = 24,
  SoulmateMeetShop3 = 25,
  SoulmateMeetShop4 = 26,
  FashionShowShop = 27,
  StallShop = 28,
  ManorShop = 29,
  SilkRoadShop = 30,
  PetShop = 31,
  FashionCompetitionShop = 34,
  soulmateShop = 35,
  buildingStarShop = 36,
  InvestShop = 37,
}

export enum ShopItemBuyType {
  DAILY = 1,
  LIFE_LONG = 2,
  NO_LIMIT = 3,
  WEEKLY = 4,
  MONTHLY = 5,
}

/** Unused: keys of texts in `Language` about purchase limits, by `ShopItemBuyType`. */
export const ShopItemBuyTypeLang = { 1: 'zz38', 2: 'zz39', 3: 'zz40', 4: 'zz41', 5: 'zz42' } as const;

/** Conditions for buying goods. `…Rank` values check last week's ranking, `arenaRank` the best rank ever reached. */
export enum PurchaseAuthority {
  level = 1,
  vip = 2,
  guildLevel = 3,
  arenaRank = 4,
  stallArea = 5,
  kfStallRank = 6,
  kfStallGuildRank = 7,
  stallRank = 8,
  stallGuildRank = 9,
  investRank = 10,
  newStarRank = 11,
}

export enum eShopShowType {
  Square = 1,
  Linear = 2,
  Package = 3,
}

export enum eShopRefreshType {
  Random = 1,
  Fix = 2,
}

/**
 * Ids of groups of shops (`parentId` in the shop table). Some code also uses `Talent` as the id of a shop or of a price
 * type, because both ids are 2, too.
 */
export enum eShopType {
  Talent = 2,
  GiftShop = 9,
}
