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

export class CmdChangeLogVO extends message({
  refId: optional(1, int32),
  time: optional(2, int64),
  fields: repeated(3, string),
}) {}

export class CmdItemListReqMsg extends message({
  itemType: repeated(1, int32),
}) {}

export class CmdItemUseReqMsg extends message({
  itemRefId: required(1, int32),
  useCount: required(2, int64),
  extParams: required(3, string),
}) {}

export class CmdItemSplitReqMsg extends message({
  split: repeated(1, () => CmdItemSplitVO),
}) {}

export class CmdItemVO extends message({
  itemRefId: optional(1, int32),
  count: optional(2, int64),
  itemType: optional(3, enumOf<typeof CmdItemType>()),
  attr: repeated(4, () => CmdAttributeVO),
  lock: optional(5, bool),
  privilege: optional(6, bool),
  ext: optional(7, string),
}) {}

export class CmdItemSplitVO extends message({
  refId: optional(1, int32),
  count: optional(2, int64),
}) {}

export class CmdItemListRspMsg extends message({
  item: repeated(1, () => CmdItemVO),
}) {}

export class CmdItemUseRspMsg extends message({
  itemRefId: optional(1, int32),
  reward: repeated(2, () => CmdItemVO),
}) {}

export class CmdItemSaleRspMsg extends message({
  reward: repeated(1, () => CmdItemVO),
}) {}

export class CmdItemCompoundRspMsg extends message({
  reward: repeated(1, () => CmdItemVO),
}) {}

export class CmdItemSplitRspMsg extends message({
  reward: repeated(1, () => CmdItemVO),
}) {}

export class CmdItemTargetRspMsg extends message({
  item: optional(1, () => CmdItemVO),
}) {}

export class CmdItemBC extends message({
  itemList: repeated(1, () => CmdItemVO),
}) {}

export class CmdChangeLogRspMsg extends message({
  type: optional(1, int32),
  logs: repeated(2, () => CmdChangeLogVO),
}) {}

export class CmdChangeLogBC extends message({
  type: optional(1, int32),
  log: optional(2, () => CmdChangeLogVO),
}) {}

export class CmdItemSaleReqMsg extends message({
  itemRefId: optional(1, int32),
  saleCount: optional(2, int64),
}) {}

export class CmdItemCompoundReqMsg extends message({
  refId: optional(1, int32),
  count: optional(2, int32),
}) {}

export class CmdItemTargetReqMsg extends message({
  refId: optional(1, int32),
}) {}

export class CmdAttributeVO extends message({
  key: optional(1, string),
  type: optional(2, string),
  int64Value: optional(3, int64),
  stringValue: optional(4, string),
  floatValue: optional(5, float),
  boolValue: optional(6, bool),
  doubleValue: optional(7, double),
}) {}

export class CmdChangeLogReqMsg extends message({
  type: optional(1, enumOf<typeof CmdChangeLogType>()),
}) {}
