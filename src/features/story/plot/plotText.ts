import { GlobalData } from '#data/player/GlobalData';
import { escapeText, Markup } from '#engine/text/markup';

/** Replaces `{player}` by the player's name. For labels, which show plain text. */
export const insertPlayerName = (text: string): string => text.replaceAll('{player}', () => GlobalData.player.nickname);

/** Replaces `{player}` by the player's name in text with markup. The name itself is escaped. */
export const insertNameAsMarkup = (text: string): Markup =>
  Markup.ours(text.replaceAll('{player}', () => escapeText(GlobalData.player.nickname).source));
