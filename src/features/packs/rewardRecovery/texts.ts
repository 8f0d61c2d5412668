/** Texts for the rewards of missed days. */
export const rewardRecoveryTexts = {
  z9: '你有 {0} 天没来梅街，街坊们替你留着这些',
};
