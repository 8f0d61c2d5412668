import { escapeText } from '#engine/text/markup';
import { truncateText } from '#framework/util/textLength';

/** Shortens a message to a maximum length. A Latin letter counts as 1, a Chinese character as 2. */
export const truncateMessage = truncateText;

/** Makes a text stammer: "你好" becomes "你......你你好". Used for players under the cloud prank. */
export function stammer(text: string): string {
  const letters = [...text];
  const last = letters.pop() ?? '';
  return (
    letters.map((letter, i) => (i % 2 === 0 ? `${letter}......${letter}${letter}` : `......${letter}`)).join('') + last
  );
}

/** Announcements to all players of a server, such as a new guild. The values are ids in `GameServerMsgRef`. */
export enum eNews {
  rarePartner = 1001,
  rareClothes = 1002,
  guildFounded = 1003,
  guildLevel = 1004,
  grade = 1005,
  boss = 1006,
  shopLevel = 1007,
  lanterns = 1008,
}

/** Escapes a player's text for use in markup, including the codes of chat faces, such as "#12#". */
export const escapePlayerText = (text: string): string =>
  escapeText(text).source.replace(/&?#/g, (sign) => (sign === '#' ? '&#35;' : sign));

/** Converts markup into plain text. */
export const stripMarkup = (markup: string): string =>
  markup.replace(/<[^>]*>/g, '').replace(/&#(\d+);/g, (_, code) => String.fromCodePoint(Number(code)));

/** Placeholder in a message template, such as "{name=%s, level=%s}". */
const PLACEHOLDER = /\{\s*([a-z]+\s*=[^{}]*)\}/gi;
const LINK_KEYS = /eventId|roomId|guildId/i;

/** Fills the placeholders of a message template with escaped `parameters`. `wrap` formats all but the first value. */
export function fillTemplate(
  template: string,
  parameters?: readonly string[],
  wrap: (text: string) => string = (text) => text,
): string {
  let used = 0;
  let place = 0;
  return template.replace(PLACEHOLDER, (_, inner: string) => {
    const pairs = inner.split(',').map((pair) => {
      const [key = '', value = ''] = pair.replaceAll(' ', '').split('=');
      return { key, value: parameters && value === '%s' ? escapePlayerText(parameters[used++] ?? '') : value };
    });
    const isFirst = place++ === 0;
    if (LINK_KEYS.test(inner)) return JSON.stringify(Object.fromEntries(pairs.map(({ key, value }) => [value, key])));
    const text = textOf(pairs.at(-1)!);
    return isFirst ? text : wrap(text);
  });
}

const textOf = ({ key, value }: { readonly key: string; readonly value: string }): string =>
  key === 'goodsId' ? '' : value;
