/** Texts of the rewarded videos. */
export const godBlessTexts = {
  m65: '今天的短片都看完了，明天再来',
  filmsSeen: '看满 {0} 段',
};
