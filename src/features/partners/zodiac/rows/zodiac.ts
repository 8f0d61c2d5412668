import { constellationStars } from '#assets/art/signs';
import { CRIT, DEF, item, MAX_ATK, MAX_HP, MIN_ATK, MIN_HP, OPERATE, range } from '#tools/tables/cells';
import { writeRows } from '#tools/tables/rowFile';

/** Script that writes the design tables of the zodiac: `npx tsx src/features/partners/zodiac/rows/zodiac.ts`. */

interface Sign {
  readonly name: string;
  readonly type: 1 | 2;
  readonly animal: string;
  /** Number of constellations in the previous sign that must be complete to unlock this sign. */
  readonly unlock: number;
  /** Names of the constellations, one for each country. */
  readonly constellations: readonly string[];
}

const SIGNS: readonly Sign[] = [
  { name: '青龙·东宫', type: 1, animal: '龙', unlock: 0, constellations: ['角宿', '亢宿', '氐宿', '房宿'] },
  { name: '玄武·北宫', type: 1, animal: '龟', unlock: 2, constellations: ['斗宿', '牛宿', '女宿', '虚宿'] },
  { name: '白虎·西宫', type: 1, animal: '虎', unlock: 3, constellations: ['奎宿', '娄宿', '胃宿', '昴宿'] },
];
const NUMBERS = '一二三四五';

const MAX_STAR_LEVEL = 5;
/**
 * Bonuses that a small star adds per level, by kind of small star (`effectId` 1 to 4). Each bonus consists of attribute
 * type, amount, and ratio in ten-thousandths.
 */
const SMALL_STAR_BONUSES = [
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
/** Bonuses that each level of a bright star adds, by country. The last star of each constellation is a bright one. */
const BRIGHT_STAR_BONUSES = [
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
const sandFor = (level: number): string => item(SAND, 2 * (level + 1));
const coresFor = (level: number): string => item(CORE, 1 + Math.floor(level / 2));

const levels = range(0, MAX_STAR_LEVEL);
const effects = [...SMALL_STAR_BONUSES, ...BRIGHT_STAR_BONUSES].flatMap((kind, i) =>
  levels.map((level) => ({
    refId: i + 1,
    level,
    effect: kind.map(([type, value = 0, ratio = 0]) => [type, value * level, ratio * level]),
    cost: level === MAX_STAR_LEVEL ? '' : (i < SMALL_STAR_BONUSES.length ? sandFor : coresFor)(level),
  })),
);

const countries = SIGNS.flatMap(({ constellations }, sign) =>
  constellations.map((name, i) => ({
    refId: 10 * (sign + 1) + i + 1,
    zodiacId: sign + 1,
    country: i + 1,
    name,
    stars: constellationStars(sign + 1, i + 1, NUMBERS.length),
  })),
);

const points = countries.flatMap(({ refId, country, name, stars }) =>
  stars.map((pos, i) => {
    const isBright = i === stars.length - 1;
    return {
      refId,
      pointRefId: i + 1,
      name: `${name}${NUMBERS[i]}`,
      type: isBright ? 2 : 1,
      // Small stars cycle through the ids 1 to 4, beginning with the country's number. Bright stars have ids 5 to 8.
      effectId: isBright ? SMALL_STAR_BONUSES.length + country : ((i + country - 1) % SMALL_STAR_BONUSES.length) + 1,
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
