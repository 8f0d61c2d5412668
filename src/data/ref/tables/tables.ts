import { table } from '../table';

/** Items, including currencies and clothes, with their pictures, effects and sources. */
export const itemRef = table('ItemRef', 'refId', {
  refId: 'int',
  type: 'int',
  name: 'text',
  desc: 'text',
  icon: 'str@getItem',
  /** Quality of the item: 1 is the lowest. Determines the colour of the item's frame. */
  order: 'int',
  star: 'int',
  /** Maximum size of a stack in the bag; 0 = unlimited. */
  maxPile: 'int',
  price: 'reward',
  useType: 'int',
  effectType: 'int',
  effectValue: 'str',
  /** View that the "use" button opens (a navigation target), unless `effectType` defines another action. */
  effect: 'int>GetAwayRef',
  functionType: 'int',
  /** Game feature that must be unlocked to use the item. Only the training dialogs of the partners check this. */
  funcOpenId: 'int>FunctionOpenRef',
  /** 1 = shows a badge while the player owns the item. */
  redDot: 'int',
  /** Sort order in the bag; items with equal values are sorted by quality. */
  group: 'int',
  saleType: 'int',
  obtainMethod: 'ints>GetAwayRef',
});

/** Names of the item types, such as currency or furniture. */
export const itemTypeRef = table('ItemTypeRef', 'refId', { refId: 'int', name: 'text' });

/** Recipes that turn items (`consumeGoods`) into other items (`targetGoods`). */
export const itemComposeRef = table('ItemComposeRef', 'refId', {
  refId: 'int',
  consumeGoods: 'reward',
  targetGoods: 'reward',
  order: 'int',
  show: 'int',
});

/** Items in the reward groups, from which the server draws rewards. `weight` is the relative chance of an item. */
export const rewardGroupRef = table('RewardGroupRef', 'index', {
  index: 'int',
  rewardGroupId: 'int',
  itemId: 'int>ItemRef',
  amount: 'int',
  weight: 'int',
  isShowPreview: 'int',
});

/** Items (`rewardId`) from which the player can choose when opening a gift (`itemRefId`). */
export const itemRewardRef = table('ItemRewardRef', 'id', {
  id: 'int',
  itemRefId: 'int>ItemRef',
  type: 'int',
  rewardId: 'int>ItemRef',
  max: 'int',
});

/** Single settings of the game by name, such as the price of a new nickname. */
export const constantRef = table('ConstantRef', 'constantRefId', { constantRefId: 'str', value: 'text' });

/** Messages for the result codes of responses. "{0}" is replaced by the text that came with the code. */
export const resultCodeRef = table('ResultCodeRef', 'code', { code: 'int', isDisplay: 'int', tip: 'text' });

/** Help texts, mostly shown by help buttons. `eSystemType` lists the ids. */
export const systemDescRef = table('SystemDescRef', 'id', { id: 'int', desc: 'text' });

/** Texts that are needed before the login. */
export const preDescRef = {
  ...table('PreDescRef', 'id', { id: 'int', name: 'text', desc: 'text' }),
  when: 'first',
} as const;

/** Player levels, with the total renown for the next level and the limits that apply at each level. */
export const playerLevelRef = table('PlayerLevelRef', 'level', {
  level: 'int',
  targetRenown: 'num',
  maxTalentLevel: 'int',
  maxVehicleLevel: 'int',
  maxWorkerNum: 'int',
  /** Maximum number of partners in the battle line-up. */
  maxTalentNum: 'int',
  /**
   * Values that guarantee a partner's success in errands, joined by "_". Each errand tests one attribute. Order of the
   * attributes: business (`operate`), minimum attack, maximum attack, minimum health, maximum health, power.
   */
  configValue: 'str',
  /** Price of one attack boost for the partners before a factory raid. */
  superFactoryAddAtkCost: 'reward',
  /** Price in gold for extending the time for which the player's partners occupy a stall. */
  stallCost: 'reward',
  /** Maximum number of random events that can wait for the player. */
  count: 'int',
  obtainMethod: 'ints>GetAwayRef',
});

/** Social ranks of players, each with an income bonus for shops and a daily reward. */
export const playerIdentityRef = table('PlayerIdentityRef', 'identityRefId', {
  identityRefId: 'int',
  name: 'text',
  /** Bonus on the income of buildings, in ten-thousandths. */
  effect: 'int',
  /** Maximum offline time that earns income, in seconds. */
  lastOfflineTime: 'int',
  dailyReward: 'reward',
  reward: 'reward',
  dec: 'text',
});

/** Tasks of each social rank. Players rise to the next rank after claiming the rewards of all these tasks. */
export const playerIdentityRefTask = table('PlayerIdentityRefTask', 'id', {
  id: 'int',
  identityRefId: 'int>PlayerIdentityRef',
  sort: 'int',
  desc: 'text',
  count: 'num',
  reward: 'reward',
  targetLocation: 'str>GetAwayRef',
});

/** Titles that players can wear. Each attribute bonus is a pair: a fixed value, and a ratio in ten-thousandths. */
export const designationRef = table('DesignationRef', 'designationRefId', {
  designationRefId: 'int@getTitleUrl',
  name: 'text',
  desc: 'text',
  validDays: 'int',
  minAtk: 'ints',
  maxAtk: 'ints',
  minHp: 'ints',
  maxHp: 'ints',
  operate: 'ints',
});

/** Portraits that players can use on their profile, with a text about how to get each. */
export const avatarRef = table('AvatarRef', 'avatarRefId', {
  avatarRefId: 'int@getHeadImgUrl@getArenaSpeaker',
  desc: 'text',
});

/** Frames around a player's portrait, with a text about how to get each. */
export const avatarFrameRef = table('AvatarFrameRef', 'avatarFrameRefId', {
  avatarFrameRefId: 'int@getHeadFrameUrl',
  name: 'text',
  desc: 'text',
});

/** Lotteries (pools), with their prices, discounts and opening times. */
export const poolInfoRef = table('PoolInfoRef', 'refId', {
  refId: 'int',
  /** Kind of lottery (`WishType`) at the wish tree. */
  type: 'int',
  /**
   * Position of the lottery among the pages of the wish tree; 0 for lotteries elsewhere. The price rules depend on
   * this, see `lotteryCost`.
   */
  sort: 'int',
  poolName: 'text',
  /** Seconds between free draws; 9999999 = never free. */
  freeDuration: 'int',
  point: 'reward',
  oncePrice: 'reward',
  tenPrice: 'reward',
  callVoucher: 'int>ItemRef',
  vipNeed: 'int>VipLevelRef',
  vipWishTreeCostSubExt: 'int',
  /** Items whose counts are shown in the view of the lottery. */
  consumeResources: 'ints>ItemRef',
  /** Server time in milliseconds when the lottery opens. `poolTimeEnd` is the time when it closes. 0 = no limit. */
  poolTimeStart: 'num',
  poolTimeEnd: 'num',
});

/** Classes of lottery prizes. After `specialTimes` draws without a rare prize, the next draw brings one. */
export const poolRef = table('PoolRef', 'classRefId', {
  classRefId: 'int',
  poolRefId: 'int>PoolInfoRef',
  star: 'int',
  specialTimes: 'int',
});

/**
 * Prices that rise with each purchase, such as for refreshing the goods of a shop. `type` is an `eActivityCopyPrice`,
 * `time` the purchase's number from 1.
 */
export const activityCopyPriceRef = table('ActivityCopyPriceRef', 'refId', {
  refId: 'int',
  type: 'int',
  time: 'int',
  cost: 'reward',
});

/** Weight (`param`) of each attribute (`refId`) in the power of a partner, in ten-thousandths. */
export const attrSrcParamRef = table('AttrSrcParamRef', 'refId', { refId: 'int', param: 'int' });

/** Holidays. `date` is a number such as 20260210. */
export const holidayRef = table('HolidayRef', 'refId', { refId: 'int', type: 'int', date: 'int' });

/** Parts of random names: surnames (`xing`) and given names (`ming`). Either may be empty. */
export const roleNameRef = table('RoleNameRef', 'id', { id: 'int', xing: 'text', ming: 'text' });

/** Words that are blocked in names and messages, in encoded form. */
export const shieldWordRef = table('ShieldWordRef', 'refId', { refId: 'int', name: 'masked' });

/** Game features, with the conditions that unlock them and their icons in the main city. */
export const functionOpenRef = table('FunctionOpenRef', 'refId', {
  refId: 'int',
  name: 'text',
  /** Text shown while the game feature is locked. Without this text, the client treats the feature as unlocked. */
  desc: 'text',
  /** 1 = the game feature has an icon in the main city. */
  type: 'int',
  /**
   * Position of the icon in the main city: 1 = small, on the right, for daily needs; 2 = large, on the left, for
   * activities; 3 = left column; 4 = right column, which an arrow unfolds.
   */
  mainPosition: 'int',
  order: 'int',
  icon: 'str',
  icon2: 'str',
  getWayRefId: 'int>GetAwayRef',
  parentId: 'parent',
  dialog: 'int',
  timeDays: 'num',
  wxGameHide: 'int',
  /** VIP level that unlocks the game feature early. */
  vipOpen: 'int>VipLevelRef',
  /**
   * Condition that unlocks the game feature. A feature without a condition is always unlocked. Values of `type`:
   * `targetLevel` = a player level, `pet` = the first pet, `recruit` = a number of recruitments, `never` = always
   * locked.
   */
  openCondition: 'json',
  /**
   * Server age in days, shown as a requirement when the game feature is announced. Doesn't lock the feature, except for
   * the caravan's link to the stalls. The theatre's first auditions begin at this age.
   */
  openCondition1: 'int',
  showCondition: 'json',
  isKf: 'int',
  showLeftTime: 'int',
  aniPlay: 'int',
});

/** Game features that are announced before they unlock, in this order. */
export const functionForeshowRef = table('FunctionForeshowRef', 'refId', {
  refId: 'int>FunctionOpenRef',
  /** Outline colour of the texts that announce the game feature. */
  color: 'str',
  pic: 'str@getForeshow',
  desc: 'text',
  /** Reward that the player can claim after the game feature has unlocked. */
  reward: 'reward',
});

/** Navigation targets: the views to which items, tasks and icons lead the player. */
export const getAwayRef = table('GetAwayRef', 'id', {
  id: 'int',
  name: 'text',
  jumpClass: 'int>FunctionOpenRef',
  showJump: 'int',
  wxGameHide: 'int',
});

/** `fileName` contains the tracks of a playlist, joined by ",", without folder and extension. */
export const backgroundMusicRef = table('BackgroundMusicRef', 'refId', { refId: 'int', fileName: 'str' });

/** Chat bubbles that players can wear. `validDays` 0 = unlimited. */
export const chatBubbleRef = table('ChatBubble', 'chatFaceRefId', {
  chatFaceRefId: 'int',
  icon: 'str@getChatBubbleUrl',
  name: 'text',
  desc: 'text',
  validDays: 'int',
});

/** Pranks that players can play on each other. `dailyCount` is the limit per day. */
export const interactionRef = table('InteractionRef', 'refId', {
  refId: 'int',
  name: 'text',
  icon: 'str@getSystemIcon',
  dailyCount: 'int',
  text: 'text',
});

/** Variants of the pranks. Their pictures replace the victim's avatar, title or chat bubble for all players. */
export const interactionOptionRef = table('InteractionOptionRef', 'optionId', {
  optionId: 'int',
  operateRefId: 'int>InteractionRef',
  icon: 'str@getInteractionIcon',
  icon2: 'str@getInteractionIcon',
});
