export enum MainlineEventType {
  BOX = 1,
  DISPATCH = 2,
  DECISION = 3,
  CLOTHES = 4,
  BOSS = 5,
}

export enum MainlineLevelType {
  Normal = 1,
  Clothes = 2,
  Dialog = 3,
}

export enum MainlineAutoFightState {
  OnGoing = 0,
  Fail = 1,
  MoneyNotEnough = 2,
  Guide = 3,
  Login = 4,
  Level = 5,
  AllFinished = 99,
}

/** Layout of a line in a story scene: narration, speech or shout on the left or right, or a choice. */
export enum ePlotTalent {
  not = 0,
  left = 1,
  right = 2,
  leftExclamation = 3,
  rightExclamation = 4,
  option = 5,
}
