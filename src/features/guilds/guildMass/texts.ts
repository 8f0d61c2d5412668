/** Texts of the activity in which the members of a guild complete tasks together. */
export const guildMassTexts = {
  gm02: '还没有加入商会',
};
