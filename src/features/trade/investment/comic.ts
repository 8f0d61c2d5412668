/** Animation names in the comic's skeleton files (skeletal animations), by trade, page and panel. */
const ANIMATIONS: Readonly<Record<number, readonly (readonly string[])[]>> = {
  1: [
    ['1_1', '1_2'],
    ['2', '2_dishui'],
    ['3_1', '3_2', '3_2xunhuan'],
  ],
  2: [
    ['01-02', '01-03'],
    ['02-03', '02-03'],
    ['03-02', '03-02', '', '03-04'],
  ],
  3: [
    ['01-01', '01-02', '01-03', '01-03b'],
    ['02-01', '02-02', '02-03'],
    ['1', '2a', '2b', '3'],
  ],
  4: [
    ['01-02', '01-02xunhuan', '01-03xunhuan'],
    ['02-01', '02-01xunhuan', '02-02', '02-03'],
    ['03-02', '03-02xunhuan', '03-03'],
  ],
  5: [
    ['01-01', '01-02', '01-03'],
    ['02-01', '02-02', '02-03', '02-03xunhuan'],
    ['03-01', '03-02a', '03-02b', '03-02c', '03-02d', '03-02e', '03-03'],
  ],
};

/** Name of the animation in a comic panel, or "". Pages and panels are numbered from 1. */
export const comicAnimationOf = (trade: number, page: number, panel: number): string =>
  ANIMATIONS[trade]?.[page - 1]?.[panel - 1] ?? '';

export const comicPictureFile = (trade: number, page: number, panel: number): string =>
  `ui/investmentBg/${trade}/${page}_${panel}.jpg`;

export const comicEffectFile = (trade: number, name: string): string => `effect/investment/${trade}/${name}.sk`;

const PAGES = [1, 2, 3];
const PANELS = [1, 2];

/** Paths of all comics' animations and pictures, for the tools that create these files. */
export const comicFiles = Object.keys(ANIMATIONS)
  .map(Number)
  .flatMap((trade) => [
    comicEffectFile(trade, 'work'),
    ...PAGES.flatMap((page) => PANELS.map((panel) => comicPictureFile(trade, page, panel))),
  ]);
