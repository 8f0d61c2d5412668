/** Activities that the members of a guild share. */
export const guildEvents = {
  gm01: '我的商会',
  xf08: '天 ',
} as const;
