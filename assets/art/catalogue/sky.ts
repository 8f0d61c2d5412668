import { word } from '../lettering';
import { countryButton, star, zodiacBonusPanel, zodiacPennant, zodiacStarLine } from '../sky';
import type { PictureRule } from './request';

/**
 * Looks of the stars on a country's star map, by the last number of the file name: "guard_img_bigpoint_02_5" is look 5
 * for country 2.
 */
const STARS: Readonly<Record<number, Parameters<typeof star>>> = {
  1: [0, 'lit', false],
  2: [0, 'ring', false],
  3: [0, 'lit', true],
  4: [0, 'ring', true],
  5: [0, 'dark', false],
  6: [0, 'dark', true],
};

const countryIn = (name: string): number => Number(/_0(\d)/.exec(name)?.[1] ?? 1);

/** Pictures of the zodiac pages, which show a constellation for each country. */
export const skyPictureRules: readonly PictureRule[] = [
  [
    /^ui\/zodiac\/guard_img_bigpoint_/,
    ({ name, number }) => {
      const [, kind, isBright] = STARS[number] ?? STARS[5]!;
      return star(countryIn(name), kind, isBright);
    },
  ],
  [
    /^ui\/zodiac\/guard_img_(?:dark|bright)line_/,
    ({ name, number }) => zodiacStarLine(number, name.includes('bright')),
  ],
  [/^ui\/zodiac\/jwtq_img_/, ({ number }) => zodiacPennant(number === 1)],
  [/^ui\/zodiac\/jwtq_btn_/, ({ number }) => countryButton(number)],
  [/scale9_com_sxsh_0\d$/, ({ number }) => zodiacBonusPanel(number)],
  [/^ui\/zodiac\/jwtq_txt_/, ({ name }) => word(name.endsWith('gong') ? '宫' : '肖', '#f9a03c')],
];
