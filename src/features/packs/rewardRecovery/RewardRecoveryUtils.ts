/**
 * Computes the height of a list entry, which grows by one scaled line for every five rewards
 * begun. The fixed part is 160 - 128 * 0.7 = 70.4 pixels, so seven rewards need 70.4 + 2 * 144 *
 * 0.7 = 272.
 */
const REWARD_LINE_COUNT = 5;
const REWARD_ITEM_HEIGHT = 128;
const REWARD_SPACE_Y = 16;
const REWARD_LIST_SCALE = 0.7;

export const RewardRecoveryUtils = {
  REWARD_LINE_COUNT,
  REWARD_ITEM_HEIGHT,
  REWARD_SPACE_Y,
  REWARD_LIST_SCALE,
  /** Height of a list entry without its rewards, in pixels. */
  ITEM_HEIGHT: 160 - REWARD_ITEM_HEIGHT * REWARD_LIST_SCALE,

  calcRewardRecoveryItemHeight(rewards: number): number {
    const lines = Math.ceil(rewards / REWARD_LINE_COUNT);
    return RewardRecoveryUtils.ITEM_HEIGHT + lines * (REWARD_SPACE_Y + REWARD_ITEM_HEIGHT) * REWARD_LIST_SCALE;
  },
};
