import { bool, double, enumOf, float, int32, int64, message, optional, repeated, required, string } from '../message';

export enum CmdChangeLogType {
  PowerType = 1,
  MoneyType = 2,
}

export enum CmdItemType {
  item = 1,
  talentFragment = 2,
  playerAttr = 3,
  paint = 4,
  clothing = 5,
  clothingBmg = 6,
  soulmateClothing = 7,
  soulmateHappyValue = 8,
  talentTrainingMedicine = 9,
  soulmateIntimacyType = 10,
  limitRankScore = 11,
  limitRankPoints = 12,
  avatarItem = 13,
  avatarFrameItem = 14,
  chatBubbleItem = 15,
  furniture = 16,
  soulmateCard = 17,
  vehicleFragment = 18,
  vehicleEquipment = 19,
  silkRoadItem = 20,
  petFragment = 21,
  workshopDrawing = 22,
  bell = 23,
  dyActivityItem = 24,
  observatoryStar = 25,
  cdkeyGift = 26,
  friendFlower = 27,
  pet = 28,
  talentReward = 29,
  vehicle = 30,
  redpacket = 31,
  playerTitle = 32,
}

/** Entry in the log of the player's power and income gains. */
export class CmdChangeLogVO extends message({
  refId: optional(1, int32),
  time: optional(2, int64),
  /** Values for the placeholders of the log text. The last one is the gained amount. */
  fields: repeated(3, string),
}) {}

/** Requests all items that the player owns. */
export class CmdItemListReqMsg extends message({
  itemType: repeated(1, int32),
}) {}

/** Uses items from the player's bag. */
export class CmdItemUseReqMsg extends message({
  itemRefId: required(1, int32),
  useCount: required(2, int64),
  /** Choice that some items need, such as "{id:3}": a reward, partner or friend. Otherwise empty. */
  extParams: required(3, string),
}) {}

/** Exchanges items of several kinds, such as spare clothes, for the goods that they are worth. */
export class CmdItemSplitReqMsg extends message({
  split: repeated(1, () => CmdItemSplitVO),
}) {}

/** Item or currency with its count, as owned, gained or paid by the player. */
export class CmdItemVO extends message({
  itemRefId: optional(1, int32),
  count: optional(2, int64),
  itemType: optional(3, enumOf<typeof CmdItemType>()),
  attr: repeated(4, () => CmdAttributeVO),
  lock: optional(5, bool),
  privilege: optional(6, bool),
  /** JSON text with the details of a gift code; empty for other items. */
  ext: optional(7, string),
}) {}

/** Items of one kind to exchange for the goods that they are worth. */
export class CmdItemSplitVO extends message({
  refId: optional(1, int32),
  count: optional(2, int64),
}) {}

/** Response with all items that the player owns. */
export class CmdItemListRspMsg extends message({
  item: repeated(1, () => CmdItemVO),
}) {}

/** Response with the goods that the player has gained by using items from the bag. */
export class CmdItemUseRspMsg extends message({
  itemRefId: optional(1, int32),
  reward: repeated(2, () => CmdItemVO),
}) {}

/** Response with the goods that the player has received for sold items of one kind. */
export class CmdItemSaleRspMsg extends message({
  reward: repeated(1, () => CmdItemVO),
}) {}

/** Response with the items that the player has crafted by a recipe. */
export class CmdItemCompoundRspMsg extends message({
  reward: repeated(1, () => CmdItemVO),
}) {}

/** Response with the goods that the player has received for items of several kinds, such as spare clothes. */
export class CmdItemSplitRspMsg extends message({
  reward: repeated(1, () => CmdItemVO),
}) {}

/** Response with the current count of an item that the server refills over time. */
export class CmdItemTargetRspMsg extends message({
  item: optional(1, () => CmdItemVO),
}) {}

/** The player's item counts have changed. Contains the new counts, not the differences. */
export class CmdItemBC extends message({
  itemList: repeated(1, () => CmdItemVO),
}) {}

/** Response with the log of the player's power gains or income gains. */
export class CmdChangeLogRspMsg extends message({
  type: optional(1, int32),
  logs: repeated(2, () => CmdChangeLogVO),
}) {}

/** An entry was added to the log of power and income gains, or the last entry was updated. */
export class CmdChangeLogBC extends message({
  type: optional(1, int32),
  log: optional(2, () => CmdChangeLogVO),
}) {}

/** Sells items of one kind for the goods that they are worth. */
export class CmdItemSaleReqMsg extends message({
  itemRefId: optional(1, int32),
  saleCount: optional(2, int64),
}) {}

/** Crafts items from other items by a recipe. */
export class CmdItemCompoundReqMsg extends message({
  refId: optional(1, int32),
  count: optional(2, int32),
}) {}

/** Requests the current count of an item that the server refills over time. */
export class CmdItemTargetReqMsg extends message({
  refId: optional(1, int32),
}) {}

/** New value of a field, such as the player's level. */
export class CmdAttributeVO extends message({
  /** Name of the field. For the player: a field of `CmdPlayerVO`. */
  key: optional(1, string),
  /** Field that contains the value: "int64", "string", "float", "bool" or "double". */
  type: optional(2, string),
  int64Value: optional(3, int64),
  stringValue: optional(4, string),
  floatValue: optional(5, float),
  boolValue: optional(6, bool),
  doubleValue: optional(7, double),
}) {}

/** Requests the log of the player's power gains or income gains. */
export class CmdChangeLogReqMsg extends message({
  type: optional(1, enumOf<typeof CmdChangeLogType>()),
}) {}
