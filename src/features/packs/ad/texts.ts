/** Texts for advertisements that the player watches for a reward. */
export const rewardedVideosTexts = {
  zz25: '看一段短片，多得一次',
  zz26: '今天没有短片可看了',
  zz27: '今天看完了，明天再来吧',
  languageAD: { adNotReady: '短片还没有准备好，请稍后再试' },
};
