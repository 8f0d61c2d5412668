/** Vietnamese letters of the Latin-1 character set. */
const LATIN = 'ÀÁÂÃÈÉÊÌÍÒÓÔÕÙÚÝàáâãèéêìíòóôõùúý';

/** UTF-16 code units that Vietnamese text may contain besides the letters in `LATIN`, as inclusive ranges. */
const RANGES = [
  [0x0000, 0x007f],
  [0x00a0, 0x00a0],
  [0x0100, 0x017f],
  [0x01a0, 0x01a1],
  [0x01af, 0x01b0],
  [0x0300, 0x036f],
  [0x1dc0, 0x1dff],
  [0x1e00, 0x1eff],
  [0x200b, 0x200b],
  [0x2013, 0x2014],
  [0x201c, 0x201d],
  [0x2026, 0x2026],
  [0x20ab, 0x20ab],
  [0x20d0, 0x20ff],
  [0xa1a1, 0xfefe],
] as const;

export const UnicodeUtil = {
  isVnLang: (text: string): boolean =>
    text.split('').every((letter) => {
      const code = letter.charCodeAt(0);
      return LATIN.includes(letter) || RANGES.some(([from, to]) => code >= from && code <= to);
    }),
};
