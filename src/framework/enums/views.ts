/** Animations for opening views. The closing animations play them in reverse. */
export enum ViewEffectType {
  default = 0,
  leftWipe = 1,
  rightWipe = 2,
  scaleFadeIn = 3,
  down = 4,
  up = 5,
}

export enum ECommonState {
  Can = 0,
  No = 1,
  Already = 2,
}

export enum eReceiveStatus {
  notReceive = 0,
  canReceive = 1,
  isReceive = 2,
}

export enum TaskTabType {
  DAILY = 1,
  ACHIEVEMENT = 2,
}

/** Ids of the background music in the music table. */
export enum eBackgroundMusic {
  Building = 1,
  Mainline = 2,
  MainlineMap = 3,
  dress = 4,
  Soulmate = 5,
  Fight = 6,
  WishTree = 7,
  Home = 8,
  Guild = 9,
}

export enum ShakeSpriteDirection {
  ALL = 1,
  UpAndDown = 2,
  LeftAndRight = 3,
}

/** Prefixes for the ids of tapped objects in analytics records. They name the kind of object, such as a task. */
export const BeVoF4Type = {
  ITEM: '道具ID:',
  TASK: '任务ID:',
  TALENT: '伙伴ID:',
  VEHICLE: '座驾ID:',
  AVATAR: '头像ID:',
  AVATAR_FRAME: '头像框ID:',
  BUBBLE: '聊天气泡ID:',
} as const;

/** Keys of the counters that the server keeps for each player, such as the number of name changes. */
export const PlayerAttrType = { CHANGE_NAME_COUNT: '10000000' } as const;
