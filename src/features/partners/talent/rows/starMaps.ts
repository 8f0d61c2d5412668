import { eTalentPotentialType as Kind } from '#framework/enums/talents';
import {
  GROWING_ATTRIBUTES,
  item,
  MAX_ATK,
  MAX_HP,
  MIN_ATK,
  MIN_HP,
  OPERATE,
  range,
  rateBonuses,
} from '#tools/tables/cells';
import { writeRows } from '#tools/tables/rowFile';

/** Writes the tables of star maps and aureoles: `npx tsx src/features/partners/talent/rows/starMaps.ts`. */

const [PURPLE, ORANGE] = [3, 4];

/**
 * Names of the star maps, which have the shapes of animals. Each map has eight points. Lighting the eighth point
 * completes the map.
 */
const MAPS = ['青鸾', '白鹿', '朱雀', '玄鲸'];
/** Positions of the eight points on each map's picture, in pixels. */
const STAR_POSITIONS = [
  '40,326 112,296 204,290 300,250 184,80 330,40 420,194 500,118',
  '478,400 484,316 460,230 340,238 250,200 150,138 222,104 206,34',
  '96,82 150,130 268,196 340,300 412,196 530,130 584,82 340,92',
  '650,168 554,152 440,190 300,160 160,176 112,246 230,300 336,380',
].map((stars) => stars.split(' ').map((star) => star.split(',').map(Number)));
const POINTS = ['启明', '长庚', '摇光', '开阳', '玉衡', '天权', '天玑'];
const POTENTIAL_STONE = 211301;

writeRows(
  'TalentStarMapRef.talent',
  MAPS.map((name, i) => ({
    refId: i + 1,
    unlockStar: 1 + 2 * i,
    name,
    icon: `${i + 1}`,
    addQualification: i % 2,
    pos: STAR_POSITIONS[i],
    previewName: `${name}图`,
    desc: `点亮全图，品质升阶（最高红色）${i % 2 ? '，资质+1' : ''}`,
    desc2: i % 2 ? '点亮全图，资质+1' : '点亮全图，星光更盛',
  })),
);
writeRows('TalentProficiencyRef.talent', [
  { level: 0, starMap: 1, type: Kind.STAR, name: '', cost: '', effect: [] },
  ...MAPS.flatMap((map, m) =>
    range(1, 8).map((point) => {
      const isWhole = point === 8;
      return {
        level: 8 * m + point,
        starMap: m + 1,
        type: isWhole ? Kind.STAR_MAP : point === 4 ? Kind.STARS : Kind.STAR,
        name: isWhole ? map : `${map}·${POINTS[point - 1]}`,
        cost: item(POTENTIAL_STONE, (m + 1) * (isWhole ? 5 : 2)),
        costFragment: isWhole ? 5 * (m + 1) : 0,
        effect: rateBonuses(
          isWhole ? GROWING_ATTRIBUTES : [GROWING_ATTRIBUTES[(point - 1) % 5]!],
          (m + 1) * (isWhole ? 100 : 50),
        ),
      };
    }),
  ),
]);

const AUREOLES = ['晨光', '流霞', '星辉'];
writeRows(
  'TalentAureoleRef.talent',
  [PURPLE, ORANGE].flatMap((order) =>
    AUREOLES.flatMap((name, i) =>
      range(1, 5).map((level) => ({
        order,
        refId: i + 1,
        level,
        name,
        cost: level < 5 ? item(order === ORANGE ? 200_122 : 200_123, 2 * level * (i + 1)) : '',
        effect: rateBonuses([[OPERATE], [MIN_ATK, MAX_ATK], [MIN_HP, MAX_HP]][i]!, order === ORANGE ? 150 : 100),
      })),
    ),
  ),
);
