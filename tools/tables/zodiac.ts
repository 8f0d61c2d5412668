import { writeRows } from './rowFile';

/** Writes the tables of the zodiac: `npx tsx tools/tables/zodiac.ts`. Its signs, stars and prices stand here. */

type Spot = readonly [x: number, y: number];

interface Sign {
  readonly name: string;
  readonly type: 1 | 2;
  readonly animal: string;
  /** Complete constellations of the sign before that open it. */
  readonly unlock: number;
  /** One for each country, with its stars from the first to the brightest. */
  readonly constellations: readonly (readonly [name: string, ...stars: Spot[]])[];
}

const SIGNS: readonly Sign[] = [
  {
    name: '青龙·东宫',
    type: 1,
    animal: '龙',
    unlock: 0,
    constellations: [
      ['角宿', [100, 300], [215, 190], [330, 270], [455, 150], [575, 96]],
      ['亢宿', [110, 110], [210, 230], [345, 300], [470, 220], [575, 116]],
      ['氐宿', [110, 290], [150, 130], [330, 84], [510, 140], [560, 290]],
      ['房宿', [100, 84], [220, 130], [340, 190], [460, 240], [570, 310]],
    ],
  },
  {
    name: '玄武·北宫',
    type: 1,
    animal: '龟',
    unlock: 2,
    constellations: [
      ['斗宿', [100, 104], [205, 150], [315, 220], [440, 300], [570, 214]],
      ['牛宿', [120, 300], [235, 200], [340, 90], [450, 196], [560, 300]],
      ['女宿', [100, 200], [220, 100], [345, 200], [465, 300], [570, 190]],
      ['虚宿', [104, 96], [225, 250], [335, 110], [450, 270], [570, 120]],
    ],
  },
  {
    name: '白虎·西宫',
    type: 1,
    animal: '虎',
    unlock: 3,
    constellations: [
      ['奎宿', [104, 264], [190, 124], [330, 90], [470, 130], [560, 270]],
      ['娄宿', [104, 310], [230, 280], [330, 175], [450, 130], [570, 90]],
      ['胃宿', [130, 100], [130, 264], [320, 304], [500, 264], [540, 110]],
      ['昴宿', [100, 180], [210, 284], [335, 200], [460, 100], [570, 220]],
    ],
  },
];

const [OPERATE, MIN_ATK, MAX_ATK, MIN_HP, MAX_HP, CRIT, DEF] = [1, 2, 3, 4, 5, 6, 7];
const TOP = 5;
/** What a level of each kind of star adds: value and ratio in ten-thousandths. */
const SMALL = [
  [[OPERATE, 0, 30]],
  [
    [MIN_ATK, 0, 30],
    [MAX_ATK, 0, 30],
  ],
  [
    [MIN_HP, 0, 30],
    [MAX_HP, 0, 30],
  ],
  [
    [CRIT, 1, 0],
    [DEF, 1, 0],
  ],
];
/** The brightest star of a constellation gives what its country is known for. */
const BRIGHT = [
  [[OPERATE, 0, 80]],
  [
    [MIN_ATK, 0, 80],
    [MAX_ATK, 0, 80],
  ],
  [
    [MIN_HP, 0, 80],
    [MAX_HP, 0, 80],
  ],
  [MIN_ATK, MAX_ATK, MIN_HP, MAX_HP].map((type) => [type, 0, 40]),
];
const [SAND, CORE] = [200125, 200126];
const sandFor = (level: number): string => `1_${SAND}_${2 * (level + 1)}`;
const coresFor = (level: number): string => `1_${CORE}_${1 + Math.floor(level / 2)}`;

const levels = Array.from({ length: TOP + 1 }, (_, level) => level);
const effects = [...SMALL, ...BRIGHT].flatMap((kind, i) =>
  levels.map((level) => ({
    refId: i + 1,
    level,
    effect: kind.map(([type, value = 0, ratio = 0]) => [type, value * level, ratio * level]),
    cost: level === TOP ? '' : (i < SMALL.length ? sandFor : coresFor)(level),
  })),
);

const countries = SIGNS.flatMap(({ constellations }, sign) =>
  constellations.map(([name, ...stars], i) => ({
    refId: 10 * (sign + 1) + i + 1,
    zodiacId: sign + 1,
    country: i + 1,
    name,
    stars,
  })),
);

const NUMBERS = '一二三四五';
const points = countries.flatMap(({ refId, country, name, stars }) =>
  stars.map((pos, i) => {
    const isBright = i === stars.length - 1;
    return {
      refId,
      pointRefId: i + 1,
      name: `${name}${NUMBERS[i]}`,
      type: isBright ? 2 : 1,
      // Each constellation begins with another kind of star.
      effectId: isBright ? SMALL.length + country : ((i + country - 1) % SMALL.length) + 1,
      prePointLevel: i === 0 ? '0_0' : `${i}_${isBright ? 3 : 2}`,
      nextPointRefId: [isBright ? 0 : i + 2],
      pos,
    };
  }),
);

writeRows(
  'ZodiacRef',
  SIGNS.map(({ name, type, animal, unlock }, i) => ({ refId: i + 1, name, type, animal, icon: `${i + 1}`, unlock })),
);
writeRows(
  'ZodiacCountryRef',
  countries.map(({ refId, zodiacId, country }) => ({ refId, zodiacId, country })),
);
writeRows('ZodiacPointRef', points);
writeRows('ZodiacPointEffectRef', effects);
