/** Texts of the tower activity. */
export const climbingTexts = {
  isPassAllStage: '你已经站在塔顶啦，整条梅街都在脚下',
};
