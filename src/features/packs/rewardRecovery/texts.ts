/** Texts for the rewards of missed days. */
export const rewardRecoveryTexts = {
  z9: '你不在时，街坊们替你留着 {0} 天的奖励',
};
