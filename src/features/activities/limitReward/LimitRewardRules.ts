import { CmdRankType } from '#protocol/net';

/** Kinds of progress that a limited-time activity can reward, such as spent diamonds or login days. */
export enum LimitTimeActivityTypeEnum {
  DIAMOND = 1,
  BROKEN_JADE = 2,
  LOVE = 3,
  WISH_COUNT = 4,
  TRAVEL = 5,
  LOGIN_DAY = 6,
  POWER = 7,
  CARD_COST = 8,
  QINBAOZHI = 9,
  JUNSHANHUI = 10,
  YINBIXIAOHAO = 11,
  SHANGZHANCISHU = 12,
  FARM = 13,
  MAKEMAONEY = 14,
  GLOBAL_TALENT_BUY_STRENGTH = 15,
  LIMIT_REWARD_TALENT_RECRUIT = 16,
  LIMIT_REWARD_COST_PET_EXP = 17,
  LIMIT_REWARD_COST_WOOD = 18,
}

const kind = LimitTimeActivityTypeEnum;

/** Type of the ranking for each kind of progress (`LimitTimeActivityTypeEnum`). */
export const LIMIT_REWARD_RANK_TYPES: Readonly<Record<number, CmdRankType>> = {
  [kind.DIAMOND]: CmdRankType.limitRewardDiamondConsume,
  [kind.BROKEN_JADE]: CmdRankType.limitRewardGoldConsume,
  [kind.LOVE]: CmdRankType.limitRewardSoulmateIntimacyReward,
  [kind.WISH_COUNT]: CmdRankType.limitRewardPrayCount,
  [kind.TRAVEL]: CmdRankType.limitRewardSoulmateEnergyUse,
  [kind.LOGIN_DAY]: CmdRankType.limitRewardLoginDay,
  [kind.POWER]: CmdRankType.limitRewardAddPower,
  [kind.CARD_COST]: CmdRankType.limitRewardCostInjectionCard,
  [kind.QINBAOZHI]: CmdRankType.limitRewardCostConnections,
  [kind.JUNSHANHUI]: CmdRankType.limitRewardGlobalCityLevelUp,
  [kind.YINBIXIAOHAO]: CmdRankType.limitRewardCostAurum,
  [kind.SHANGZHANCISHU]: CmdRankType.limitRewardCostTradeWardStrength,
  [kind.FARM]: CmdRankType.limitRewardFarmPlant,
  [kind.MAKEMAONEY]: CmdRankType.limitRewardMakeMoney,
  [kind.GLOBAL_TALENT_BUY_STRENGTH]: CmdRankType.limitRewardGlobalTalentBuyStrengthCount,
  [kind.LIMIT_REWARD_TALENT_RECRUIT]: CmdRankType.limitRewardTalentRecruit,
  [kind.LIMIT_REWARD_COST_PET_EXP]: CmdRankType.limitRewardCostPetExp,
  [kind.LIMIT_REWARD_COST_WOOD]: CmdRankType.limitRewardCostWood,
};

/** States of a reward, in display order. */
export enum eLimitRewardState {
  ready,
  open,
  done,
}

interface Tier {
  readonly giftRefId: number;
  readonly target: number;
}

/** Returns the state of a reward in a limited-time activity: claimable, not reached yet, or claimed. */
export function limitRewardState(
  { giftRefId, target }: Tier,
  progress: number,
  taken: readonly number[],
): eLimitRewardState {
  if (taken.includes(giftRefId)) return eLimitRewardState.done;
  return progress >= target ? eLimitRewardState.ready : eLimitRewardState.open;
}
