import { table } from '../table';

export const itemRef = table('ItemRef', 'refId', {
  refId: 'int',
  type: 'int',
  name: 'text',
  desc: 'text',
  icon: 'str@getItem',
  /** Quality, 1 upwards. */
  order: 'int',
  star: 'int',
  /** Size of a stack in the bag, 0 = unlimited. */
  maxPile: 'int',
  price: 'reward',
  useType: 'int',
  effectType: 'int',
  effectValue: 'str',
  /** Where "use" leads for items without an effect of their own. */
  effect: 'int>GetAwayRef',
  functionType: 'int',
  /** The function that must be open before it can be used. */
  funcOpenId: 'int>FunctionOpenRef',
  /** 1 = badge while owned. */
  redDot: 'int',
  /** Order of the bag. */
  group: 'int',
  saleType: 'int',
  obtainMethod: 'ints>GetAwayRef',
});

export const itemTypeRef = table('ItemTypeRef', 'refId', { refId: 'int', name: 'text' });

export const itemComposeRef = table('ItemComposeRef', 'refId', {
  refId: 'int',
  consumeGoods: 'reward',
  targetGoods: 'reward',
  order: 'int',
  show: 'int',
});

/** One row an entry of a group; `weight` is its share of the draw. */
export const rewardGroupRef = table('RewardGroupRef', 'index', {
  index: 'int',
  rewardGroupId: 'int',
  itemId: 'int>ItemRef',
  amount: 'int',
  weight: 'int',
  isShowPreview: 'int',
});

/** What a gift lets the player choose from. */
export const itemRewardRef = table('ItemRewardRef', 'id', {
  id: 'int',
  itemRefId: 'int>ItemRef',
  type: 'int',
  rewardId: 'int>ItemRef',
  max: 'int',
});

export const constantRef = table('ConstantRef', 'constantRefId', { constantRefId: 'str', value: 'text' });

/** "{0}" in a tip stands for the text that came with the code. */
export const resultCodeRef = table('ResultCodeRef', 'code', { code: 'int', isDisplay: 'int', tip: 'text' });

export const systemDescRef = table('SystemDescRef', 'id', { id: 'int', desc: 'text' });

/** Shown before the login. */
export const preDescRef = {
  ...table('PreDescRef', 'id', { id: 'int', name: 'text', desc: 'text' }),
  when: 'first',
} as const;

export const playerLevelRef = table('PlayerLevelRef', 'level', {
  level: 'int',
  targetRenown: 'num',
  maxTalentLevel: 'int',
  maxVehicleLevel: 'int',
  maxWorkerNum: 'int',
  /** Places in the battle line-up. */
  maxTalentNum: 'int',
  /** What counts as certain success in errands: "operate_minAtk_maxAtk_minHp_maxHp_power". */
  configValue: 'str',
  /** What it takes to cheer her partners on before a raid. */
  superFactoryAddAtkCost: 'reward',
  /** What it takes in money to hold a stall for longer. */
  stallCost: 'reward',
  /** The most matters that wait for her. */
  count: 'int',
  obtainMethod: 'ints>GetAwayRef',
});

export const playerIdentityRef = table('PlayerIdentityRef', 'identityRefId', {
  identityRefId: 'int',
  name: 'text',
  /** Bonus on the income of buildings, in ten-thousandths. */
  effect: 'int',
  /** Seconds offline that still earn. */
  lastOfflineTime: 'int',
  dailyReward: 'reward',
  reward: 'reward',
  dec: 'text',
});

export const playerIdentityRefTask = table('PlayerIdentityRefTask', 'id', {
  id: 'int',
  identityRefId: 'int>PlayerIdentityRef',
  sort: 'int',
  desc: 'text',
  count: 'num',
  reward: 'reward',
  targetLocation: 'str>GetAwayRef',
});

/** Titles. Attributes are pairs of a value and a ratio in ten-thousandths. */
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

export const avatarRef = table('AvatarRef', 'avatarRefId', {
  avatarRefId: 'int@getHeadImgUrl@getArenaSpeaker',
  desc: 'text',
});

export const avatarFrameRef = table('AvatarFrameRef', 'avatarFrameRefId', {
  avatarFrameRefId: 'int@getHeadFrameUrl',
  name: 'text',
  desc: 'text',
});

export const poolInfoRef = table('PoolInfoRef', 'refId', {
  refId: 'int',
  /** `WishType` for the pools of the wish tree. */
  type: 'int',
  /** The wish tree's pages, which share a rule of their own for prices; 0 for a pool that has none. */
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
  /** What its page counts. */
  consumeResources: 'ints>ItemRef',
  /** Server times between which the pool is there; 0 for no bound. */
  poolTimeStart: 'num',
  poolTimeEnd: 'num',
});

export const poolRef = table('PoolRef', 'classRefId', {
  classRefId: 'int',
  poolRefId: 'int>PoolInfoRef',
  star: 'int',
  specialTimes: 'int',
});

/** What the n-th purchase of the same thing costs. */
export const activityCopyPriceRef = table('ActivityCopyPriceRef', 'refId', {
  refId: 'int',
  type: 'int',
  time: 'int',
  cost: 'reward',
});

/** How much an attribute counts for the power, in ten-thousandths. */
export const attrSrcParamRef = table('AttrSrcParamRef', 'refId', { refId: 'int', param: 'int' });

/** `date` as yyyymmdd. */
export const holidayRef = table('HolidayRef', 'refId', { refId: 'int', type: 'int', date: 'int' });

/** Surnames and given names; either may be empty. */
export const roleNameRef = table('RoleNameRef', 'id', { id: 'int', xing: 'text', ming: 'text' });

export const shieldWordRef = table('ShieldWordRef', 'refId', { refId: 'int', name: 'masked' });

export const functionOpenRef = table('FunctionOpenRef', 'refId', {
  refId: 'int',
  name: 'text',
  /** Why it is closed; an empty text counts as open. */
  desc: 'text',
  /** 1 = has an icon in the main city. */
  type: 'int',
  /** 1 right small, for what she needs each day; 2 left large, activities; 3 left column; 4 behind the right arrow. */
  mainPosition: 'int',
  order: 'int',
  icon: 'str',
  icon2: 'str',
  getWayRefId: 'int>GetAwayRef',
  parentId: 'parent',
  dialog: 'int',
  timeDays: 'num',
  wxGameHide: 'int',
  /** Players of this VIP level have it sooner. */
  vipOpen: 'int>VipLevelRef',
  /**
   * `targetLevel` opens it at that level; without a condition it is always open, and with another one a deed opens
   * it. `never` stays closed: no screen shows it.
   */
  openCondition: 'json',
  /**
   * The server's day that its announcement names; only the caravan's door to the stalls waits for it. In the theatre's
   * row it is the day of the first contest.
   */
  openCondition1: 'int',
  showCondition: 'json',
  isKf: 'int',
  showLeftTime: 'int',
  aniPlay: 'int',
});

/** What is announced before it opens, in this order. */
export const functionForeshowRef = table('FunctionForeshowRef', 'refId', {
  refId: 'int>FunctionOpenRef',
  /** The outline of its texts. */
  color: 'str',
  pic: 'str@getForeshow',
  desc: 'text',
  /** Paid once the function is open. */
  reward: 'reward',
});

/** Places to go: of items, tasks, icons. */
export const getAwayRef = table('GetAwayRef', 'id', {
  id: 'int',
  name: 'text',
  jumpClass: 'int>FunctionOpenRef',
  showJump: 'int',
  wxGameHide: 'int',
});

/** `fileName`: the tracks of a playlist joined by ",", without folder and ending. */
export const backgroundMusicRef = table('BackgroundMusicRef', 'refId', { refId: 'int', fileName: 'str' });

/** `validDays`: 0 = for ever. */
export const chatBubbleRef = table('ChatBubble', 'chatFaceRefId', {
  chatFaceRefId: 'int',
  icon: 'str@getChatBubbleUrl',
  name: 'text',
  desc: 'text',
  validDays: 'int',
});

/** What players can do to each other, so many times a day. */
export const interactionRef = table('InteractionRef', 'refId', {
  refId: 'int',
  name: 'text',
  icon: 'str@getSystemIcon',
  dailyCount: 'int',
  text: 'text',
});

/** In which ways each of these can be done: other pictures, which everybody sees beside the victim's words. */
export const interactionOptionRef = table('InteractionOptionRef', 'optionId', {
  optionId: 'int',
  operateRefId: 'int>InteractionRef',
  icon: 'str@getInteractionIcon',
  icon2: 'str@getInteractionIcon',
});
