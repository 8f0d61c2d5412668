/** Texts of the guild bargain, in which members haggle together to lower a price. */
export const guildBargainTexts = {
  y210: '砍一刀',
  y211: '钻石，买下它吗？',
} as const;
