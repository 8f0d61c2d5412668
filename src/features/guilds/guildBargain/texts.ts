/** What members of a guild haggle over together. */
export const guildBargain = {
  y210: '砍一刀',
  y211: '钻石，买下它吗？',
} as const;
