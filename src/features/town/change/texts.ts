/** Texts of the log of power and income gains, and of the tips about the player's ranks in contests. */
export const changeTexts = {
  w91: '收入',
  w92: '实力',
  w167: '{0}里有人超过了你，名次从第 {1} 落到第 {2}',
  w168: '{0}：{3}再多 {1}，就有第 {2} 名的奖励',
};
