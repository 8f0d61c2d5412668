/** What the framework itself can be asked to open; the game's features go by `EFnId`. */
export enum EVZFnId {
  GoodsTip = 1,
  GoodsSaleTip = 2,
  GoodsUseTip = 3,
  GameTips = 4,
  Login = 5,
  RewardGet = 7,
}

export enum EVZWinType {
  GoodsTip = 1,
  GoodsSaleTip = 2,
  GoodsUseTip = 3,
  GameTips = 4,
  Login = 5,
  RewardGet = 6,
}
