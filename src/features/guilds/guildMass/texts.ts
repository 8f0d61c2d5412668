/** Tasks of a guild. */
export const guildMass = {
  gm02: '还没有加入商会',
};
