export enum eCHAT_TAB {
  KF = 0,
  WORLD = 1,
  GUILD = 2,
  SYSTEM = 3,
  PRIVATE = 4,
}

/** Look of a name tag: background picture, outline colour of the text, width in pixels. */
export type TagStyle = readonly [picture: string, outline: string, width: number];

/** Name tags by the player's identity (social rank). Each key is the highest identity with this tag. */
export const IDENTITY_TAG: Readonly<Record<6 | 11 | 16 | 21, TagStyle>> = {
  6: ['ui/main/fontui_main_img_title_01.png', '#34a7a2', 150],
  11: ['ui/main/fontui_main_img_title_02.png', '#5895d6', 150],
  16: ['ui/main/fontui_main_img_title_03.png', '#f87070', 150],
  21: ['ui/main/fontui_main_img_title_04.png', '#d1881f', 150],
};

/** Look of the tag that shows a player's identity (social rank). */
export const identityTagStyle = (identityRefId: number): TagStyle =>
  IDENTITY_TAG[([6, 11, 16] as const).find((highest) => identityRefId <= highest) ?? 21];

/** Tags by position in the guild: member, elite, vice president, president. */
export const GUILD_TAG: Readonly<Record<number, TagStyle>> = {
  1: ['ui/common/fontui_chat_img_cy.png', '#70cac4', 113],
  2: ['ui/common/fontui_chat_img_jy.png', '#6ab1de', 113],
  3: ['ui/common/fontui_chat_img_fhz.png', '#fa9978', 113],
  4: ['ui/common/fontui_chat_img_hz.png', '#fa9978', 113],
};

/** Types of chat messages that the game composes itself, such as invitations and shared outfits. */
export enum eGameServerMsgRefId {
  jianBao = 101,
  guildCreateRecruit = 201,
  guildRecruit = 202,
  guildConstructTips = 203,
  guildBossTips = 204,
  guildNoctivagant = 205,
  guildFeastRaise = 206,
  guildFeastSetOpen = 207,
  guildFeastOpen = 208,
  guildBargain = 209,
  guildPublicity = 210,
  stallGuild = 211,
  redpacketGuild = 301,
  redpacketWorld = 302,
  redpacketGuildSpokesman = 303,
  redpacketWorldSpokesman = 304,
  observatoryFeast = 401,
  soulmateShare = 501,
  clothingShare = 502,
  dressShare = 503,
  /** Shared preview of an outfit. Each outfit has its own message type: 23000 + the outfit's id, up to 23999. */
  suitPreview = 23000,
}
