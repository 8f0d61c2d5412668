/**
 * All that players do and tasks, goals and contests can count, each with the design table that holds what it may be done
 * to: `happened(player, 'hire', 10, shopId)`.
 */
export const deeds = {
  // Her street
  unlock: 'BuildingRef',
  level: 'BuildingRef',
  levelUp: 'BuildingRef',
  hire: 'BuildingRef',
  seat: 'BuildingRef',
  furniture: 'BuildingFurnitureRef',
  event: '',
  celebrate: '',
  earn: '',
  target: '',
  flower: '',
  factory: 'SuperFactoryRef',
  raid: 'SuperFactoryRef',

  // Herself
  login: '',
  loginTotalDay: '',
  claim: '',
  claimDaily: '',
  grade: '',
  pay: '',
  outfit: '',
  clothes: 'ClothingRef',
  suitShow: '',
  fashionEntry: '',
  fashionLike: '',
  contest: '',
  stage: 'StageRef',

  // What she has
  useItem: 'ItemRef',
  buy: '',
  /** Money, wherever it goes. */
  spend: '',
  /** Anything that she has. */
  spent: 'ItemRef',
  charge: '',
  wish: '',
  starlight: '',

  // Partners, and who goes with them
  partner: 'TalentRef',
  recruit: '',
  lineUp: 'TalentRef',
  training: 'TalentRef',
  talentLevel: 'TalentRef',
  talentStar: 'TalentRef',
  talentSkill: 'TalentRef',
  talentBook: 'TalentRef',
  zodiac: 'ZodiacCountryRef',
  hatch: '',
  petLevel: 'PetRef',
  vehicle: 'VehicleRef',
  vehicleLevel: 'VehicleRef',
  cityGift: '',
  cityGiftsBought: '',
  cityFriendLevel: '',
  soulmateNearer: '',

  // Trade
  bargain: 'BargainStageRef',
  battle: '',
  arena: '',
  stall: '',
  occupy: '',
  listing: 'InvestmentRef',
  trade: '',
  plant: 'ItemRef',
  harvest: '',

  // The theatre
  audition: '',
  show: '',
  troupeRest: '',

  // Others
  worship: '',
  prank: '',
  sendPacket: '',
  takePacket: '',
  receptionTalk: '',
  guildBuild: '',
  guildExp: '',
  /** Of her guild: how many carry its name before their own. */
  affix: '',
} as const;

export type ActionName = keyof typeof deeds;

/** Something to do, as tables ask for it: `{ "type": "hire", "target": 10, "condition": 3 }`. */
export interface Goal {
  readonly type: ActionName;
  readonly target: number;
  /** Only to this one counts, e.g. in this shop; 0 for any. */
  readonly condition?: number;
  /** Of a guild's goal, how much a member who isn't played does in a day. */
  readonly daily?: number;
}
