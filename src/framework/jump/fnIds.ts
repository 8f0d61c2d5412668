/** Windows that the framework itself can open. The game's functions are in `EFnId`. */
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
