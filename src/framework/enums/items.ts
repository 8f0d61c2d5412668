import { CmdItemType } from '#protocol/messages/items';

/** Item types, with the same numbers as on the server. */
export const eITEM_TYPE = {
  item: CmdItemType.item,
  talentFragment: CmdItemType.talentFragment,
  clothes: CmdItemType.clothing,
  training: CmdItemType.talentTrainingMedicine,
  headPortrait: CmdItemType.avatarItem,
  chatBubble: CmdItemType.chatBubbleItem,
  soulmateCard: CmdItemType.soulmateCard,
  vehicleFragment: CmdItemType.vehicleFragment,
  petFragment: CmdItemType.petFragment,
  friendGift: CmdItemType.friendFlower,
  dyActivityItem: CmdItemType.dyActivityItem,
  cdk: CmdItemType.cdkeyGift,
  clothingDraw: CmdItemType.workshopDrawing,
  pet: CmdItemType.pet,
  talent: CmdItemType.talentReward,
  vehicle: CmdItemType.vehicle,
  redpacket: CmdItemType.redpacket,
  playerTitle: CmdItemType.playerTitle,
  suit: 101,
} as const;

export const ITEM_TYPE = {
  CLOTHES: eITEM_TYPE.clothes,
  SUIT: eITEM_TYPE.suit,
  TALENT: eITEM_TYPE.talent,
  VEHICLE: eITEM_TYPE.vehicle,
} as const;

/** Qualities of partners, investment projects and pets, by colour. Servers may send the name instead of the number. */
export enum ITEM_QUALITY {
  GREEN = 1,
  BLUE = 2,
  PURPLE = 3,
  ORANGE = 4,
  RED = 5,
}

export enum eUSE_TYPE {
  notUse = 0,
  directUse = 1,
  getItemUse = 2,
  itemSynthesisUse = 3,
}

export enum eEFFECT_TYPE {
  hourMake = 1,
  treasure = 2,
  IndustryRecruitment = 3,
  guildExp = 4,
  optionalTreasure = 5,
  chuyouquan = 6,
  training = 7,
  intimacy = 8,
  leafEvent = 9,
  eventPoints = 10,
}

export enum eFUNCTION_TYPE {
  DesignWorkshop = 1,
}

export enum eITEM_SHOW_SALE_TYPE {
  notSell = 0,
  direct = 1,
  decompose = 2,
}

/** Text on an item's icon: the item's count, the count that the player owns, "owned/needed", or a custom text. */
export enum eITEM_SHOW_COUNT_TYPE {
  direct = 0,
  bagNum = 1,
  consume = 2,
  custom = 3,
}

export enum eITEM_SHOW_DIALOG_TYPE {
  curr = 1,
}

export enum eUSE_DECOMPOSE {
  use = 1,
  decompose = 2,
}

/** Keys of the texts that the bag shows when a tab is empty, by item type. */
export const BagViewTips: Readonly<Record<number, 'xf62' | 'xf63' | 'xf64' | 'xf65'>> = {
  [eITEM_TYPE.item]: 'xf62',
  [eITEM_TYPE.talentFragment]: 'xf63',
  [eITEM_TYPE.dyActivityItem]: 'xf64',
  888: 'xf65',
};
