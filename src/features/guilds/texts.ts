/** Texts that several guild activities use. */
export const guildEventsTexts = {
  gm01: '我的商会',
  xf08: '天 ',
} as const;
