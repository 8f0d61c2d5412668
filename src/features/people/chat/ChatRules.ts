import { escapeText } from '#engine/text/markup';
import { beginningOf } from '#framework/util/textLength';

// Length

/** What fits, up to the last whole character. */
export const cutLine = beginningOf;

/** The words of somebody who has to stammer. */
export function stammer(text: string): string {
  const letters = [...text];
  const last = letters.pop() ?? '';
  return (
    letters.map((letter, i) => (i % 2 === 0 ? `${letter}......${letter}${letter}` : `......${letter}`)).join('') + last
  );
}

// What the game says

/** News for the whole street, by the number of their template; what each tells of stands in it. */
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

/** A player's words, for a place where markup is read. Codes of faces stay letters, too. */
export const escaped = (text: string): string =>
  escapeText(text).source.replace(/&?#/g, (sign) => (sign === '#' ? '&#35;' : sign));

/** What marked-up words say, for a place where only letters are shown. */
export const lettersOf = (markup: string): string =>
  markup.replace(/<[^>]*>/g, '').replace(/&#(\d+);/g, (_, code) => String.fromCodePoint(Number(code)));

/** "{name=%s, level=%s}": the keys mean something to some places only. */
const PLACE = /\{\s*([a-z]+\s*=[^{}]*)\}/gi;
const NAMES_A_LINK = /eventId|roomId|guildId/i;

/**
 * Fills the places of a template, in their order. Parameters are what players wrote as often as not, so they are shown
 * letter by letter; the template is ours. `wrap` may give a place after the first a look of its own.
 */
export function fillTemplate(
  template: string,
  parameters?: readonly string[],
  wrap: (text: string) => string = (text) => text,
): string {
  let used = 0;
  let place = 0;
  return template.replace(PLACE, (_, inner: string) => {
    const pairs = inner.split(',').map((pair) => {
      const [key = '', value = ''] = pair.replaceAll(' ', '').split('=');
      return { key, value: parameters && value === '%s' ? escaped(parameters[used++] ?? '') : value };
    });
    const isFirst = place++ === 0;
    if (NAMES_A_LINK.test(inner))
      return JSON.stringify(Object.fromEntries(pairs.map(({ key, value }) => [value, key])));
    const text = textOf(pairs.at(-1)!);
    return isFirst ? text : wrap(text);
  });
}

const textOf = ({ key, value }: { readonly key: string; readonly value: string }): string =>
  key === 'goodsId' ? '' : value;
