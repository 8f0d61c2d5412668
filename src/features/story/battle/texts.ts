/** Texts of battles, in which partners fight with words. */
export const battleTexts = {
  p400: '说得对方心服口服',
  p401: '道理站在你这边',
  p402: '生意谈成了',
  p403: '分钟',
  x135: '更上一层楼',
  fightLost: '这回没能说过{0}。练练口才，再来！',
  languageBusinessTrip: { fightIndex: '第{0}场' },
};
