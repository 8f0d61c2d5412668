/** Texts of the activity with guild tasks. */
export const guildMass = {
  gm02: '还没有加入商会',
};
