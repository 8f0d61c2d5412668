import { GlobalData } from '#data/player/GlobalData';
import { escapeText, Markup } from '#engine/text/markup';

/** For labels, which show no markup. */
export const withName = (text: string): string => text.replaceAll('{player}', () => GlobalData.player.nickname);

/** What the designers wrote may hold markup; her name may not. */
export const withPlayer = (text: string): Markup =>
  Markup.ours(text.replaceAll('{player}', () => escapeText(GlobalData.player.nickname).source));
