/**
 * Actions of the player that tasks, goals and contests count, each with the design table of its subject, if it has one:
 * `recordAction(player, 'hire', 10, shopId)`.
 */
export const countedActions = {
  // Shops and street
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

  // Player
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

  // Items
  useItem: 'ItemRef',
  buy: '',
  /** Gold spent on anything. */
  spend: '',
  /** Items of any kind that were spent, including gold. */
  spent: 'ItemRef',
  charge: '',
  wish: '',
  starlight: '',

  // Partners, pets, vehicles and soulmates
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

  // Theatre
  audition: '',
  show: '',
  troupeRest: '',

  // Other players and guild
  worship: '',
  prank: '',
  sendPacket: '',
  takePacket: '',
  receptionTalk: '',
  guildBuild: '',
  guildExp: '',
  /** Number of guild members whose names begin with the guild's affix. */
  affix: '',
} as const;

export type ActionName = keyof typeof countedActions;

/** Goal in the design tables: `{ "type": "hire", "target": 10, "condition": 3 }`. */
export interface ActionGoal {
  readonly type: ActionName;
  readonly target: number;
  /** Subject that counts, e.g. the id of a shop; 0 = any. */
  readonly condition?: number;
  /** Goals of guilds only: average amount that a bot contributes per day. */
  readonly daily?: number;
}
