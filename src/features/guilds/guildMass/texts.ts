/** Texts of the activity with guild tasks. */
export const guildMassTexts = {
  gm02: '还没有加入商会',
};
