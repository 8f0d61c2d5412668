/** Ids of the windows that the framework itself can open. `EFnId` contains the ids of the game's features. */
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
