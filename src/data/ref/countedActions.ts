/** Player actions that tasks and contests count, with the design table of the affected objects. '' = no table. */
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
  /** Amount of gold spent. To count the spending of any other item, use `spent`. */
  spend: '',
  /** Amount of an item spent. Gold counts as an item, too. */
  spent: 'ItemRef',
  charge: '',
  wish: '',
  starlight: '',

  // Partners, pets, vehicles and soulmates
  /** The power of partners has changed. The count is always 0. */
  power: '',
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

  // Battles, trade and farm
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
  /** Number of guild members whose names contain the guild's affix, a word that the president has chosen. */
  affix: '',
} as const;

export type ActionName = keyof typeof countedActions;

/** Goal in the design tables: `{ "type": "hire", "target": 10, "condition": 3 }` = hire 10 workers in shop 3. */
export interface ActionGoal {
  readonly type: ActionName;
  readonly target: number;
  /** Id of the object that the action must concern, such as a shop or a partner. 0 = any. */
  readonly condition?: number;
  /** Guild tasks only: average progress that each bot of the guild adds per day. */
  readonly daily?: number;
}
