import { CRIT, DEF, item, MAX_ATK, MAX_HP, MIN_ATK, MIN_HP, OPERATE, range } from '#tools/tables/cells';
import { writeRows } from '#tools/tables/rowFile';

/** Script that writes the design tables of vehicles: `npx tsx src/features/partners/vehicle/rows/vehicles.ts`. */

interface Vehicle {
  readonly order: number;
  readonly quality: number;
  readonly name: string;
  readonly desc: string;
  /** Type of vehicle that is used up to build this one. Default: the same grade (`order`) with one star less. */
  readonly from?: readonly [order: number, quality: number];
  readonly look: Readonly<Record<string, string>>;
}

type Parts = readonly [body: string, roof: string, wheel: string, dye: string, beast?: string];

/**
 * Describes a type of vehicle. `parts` lists its body, roof, wheels and colour, and optionally the animal that draws
 * it, separated by spaces.
 */
function vehicle(
  [order, quality, name]: readonly [number, number, string],
  desc: string,
  parts: string,
  from?: Vehicle['from'],
): Vehicle {
  const [body, roof, wheel, dye, beast] = parts.split(' ') as unknown as Parts;
  const look = beast ? { body, roof, wheel, beast, dye } : { body, roof, wheel, dye, beast: 'none' };
  return { order, quality, name, desc, from, look };
}

/** All types of vehicles, sorted by grade and number of stars. The first type can't be built. */
const VEHICLES: readonly Vehicle[] = [
  vehicle([1, 1, '独轮车'], '吱呀吱呀，推着一天的好生意。', 'barrow bare single mint'),
  vehicle([1, 2, '板车'], '两只轮子一块板，什么货都装得下。', 'wagon bare wooden sky'),
  vehicle([1, 3, '竹轿'], '青竹编成，上坡下桥都轻巧。', 'chair parasol poles jade'),
  vehicle([1, 4, '乌篷船'], '一篷烟雨，一橹春风。', 'sampan reed water gold'),
  vehicle([1, 5, '青布轿'], '放下帘子，街上的热闹就成了画。', 'sedan dome poles sky'),
  vehicle([2, 1, '油壁车'], '妾乘油壁车，郎骑青骢马。', 'coach dome wooden coral', [1, 2]),
  vehicle([2, 2, '骡车'], '拉车的骡子认得每一家点心铺。', 'wagon luggage wooden gold mule'),
  vehicle([2, 3, '花轿'], '一路撒着花瓣，谁见了都要贺一声。', 'sedan garden poles rose'),
  vehicle([2, 4, '轻马车'], '小马跑得快，铃铛响得脆。', 'coach striped wooden lilac horse'),
  vehicle([2, 5, '莲舟'], '从藕花深处摇出来的小船。', 'lotus parasol water rose'),
  vehicle([3, 1, '翠盖车'], '翠羽为盖，远远就知道是谁来了。', 'globe parasol gilded coral', [2, 2]),
  vehicle([3, 2, '朱轮车'], '朱漆的轮子，走过便留下一路喝彩。', 'coach pagoda vermilion coral'),
  vehicle([3, 3, '八抬轿'], '八个人抬得稳稳当当，茶都不会洒。', 'sedan pagoda poles coral'),
  vehicle([3, 4, '四马车'], '四匹白马并着跑，像一阵春雪。', 'coach pagoda gilded sky team'),
  vehicle([3, 5, '龙舟'], '鼓声一响，满江的人都回头。', 'dragon striped water gold'),
  vehicle([4, 3, '画舫'], '推窗是水，挂灯是月，摆一桌就是宴。', 'barge pagoda water coral', [3, 2]),
  vehicle([5, 4, '七香车'], '七种香木造成，人过了三条街，香还没散。', 'globe garden blossoming lilac', [4, 3]),
  vehicle([6, 5, '凤辇'], '金凤衔着流苏，只为最会做生意的人停下。', 'phoenix pagoda gilded rose', [5, 4]),
];
const MAX_LEVELS = [40, 60, 80, 100, 120, 150];
/** Lowest `order` (grade) of vehicles that have inscriptions and an animation. */
const MIN_INSCRIPTION_ORDER = 4;

const [MONEY, DIAMONDS, IRON, PART, INSCRIPTION] = [100001, 100002, 200009, 200010, 200158];
const [GARAGE, VEHICLE] = [601, 30];

const idOf = (order: number, quality: number): number => 212_000 + 10 * order + quality;

const vehicles = VEHICLES.map((one) => ({ ...one, id: idOf(one.order, one.quality) }));

writeRows(
  'VehicleRef',
  vehicles.map(({ id, name, order, quality, look }) => ({
    id,
    name,
    order,
    quality,
    maxEnhanceLevel: MAX_LEVELS[order - 1],
    ...(order >= MIN_INSCRIPTION_ORDER && { showSpine: 1 }),
    ...(look.wheel === 'water' && { onWater: 1 }),
    look,
  })),
);

writeRows(
  'ItemRef.vehicle',
  vehicles.map(({ id, name, order, quality, desc }) => ({
    refId: id,
    type: VEHICLE,
    name,
    icon: `${id}`,
    order: Math.min(6, order + 1),
    star: quality,
    desc,
    group: 3,
    maxPile: 0,
    obtainMethod: [GARAGE],
  })),
);

writeRows(
  'VehicleLevelRef',
  vehicles.flatMap(({ id, order, quality }) => {
    const highest = MAX_LEVELS[order - 1]!;
    return range(0, highest).map((level) => {
      const unit = (1 + 3 * order + quality) * (level + 10);
      const more = (share: number): number => Math.floor((unit * share) / 20);
      return {
        vehicleRefId: id,
        level,
        effect: [
          [OPERATE, 10 * unit, 0],
          [MIN_ATK, more(2), 0],
          [MAX_ATK, more(3), 0],
          [MIN_HP, unit, 0],
          [MAX_HP, more(30), 0],
        ],
        ...(level < highest && { cost: item(IRON, 1 + Math.floor(level / 5)) }),
      };
    });
  }),
);

// Production

/**
 * Price of building a vehicle, per wheelbarrow (the most basic vehicle) that is used up for it in total. Equals a
 * player's income of two minutes when the garage unlocks.
 */
const MONEY_PER_BASIC_VEHICLE = 9_000_000;
const MATERIAL_COUNT = 2;
const parentOf = ({ order, quality, from }: Vehicle): readonly [number, number] => from ?? [order, quality - 1];
/** Number of vehicles of the most basic type that are used up in total to build a vehicle. */
const countBasicVehicles = (id: number): number => {
  const one = vehicles.find((vehicle) => vehicle.id === id);
  return one ? MATERIAL_COUNT * countBasicVehicles(idOf(...parentOf(one))) || 1 : 0;
};

writeRows(
  'VehicleComposeRef',
  vehicles.slice(1).map((one) => ({
    id: one.id,
    consumeGoods: `${item(idOf(...parentOf(one)), MATERIAL_COUNT)},${item(MONEY, MONEY_PER_BASIC_VEHICLE * countBasicVehicles(one.id))}`,
  })),
);

// Refits: prices, and chances of the random bonuses

writeRows(
  'VehicleRefinementConsumeRef',
  vehicles
    .filter(({ order }) => order > 1)
    .map(({ id }) => ({
      refId: id,
      cost: [0, 10, 30].map((diamonds) => item(PART, 1) + (diamonds ? `,${item(DIAMONDS, diamonds)}` : '')).join('#'),
    })),
);

writeRows(
  'VehicleRefinementWeightRef',
  [60, 25, 10, 4, 1].map((weight, i) => ({ order: i + 1, count: 30 * (i + 1), weight })),
);

// Inscriptions and their echo

const ORDERS = ['初刻', '精刻', '神刻'];
const NUMBERS = '一二三四';
const both = (types: readonly number[], value: number): number[][] => types.map((type) => [type, value, 0]);
/** Bonus of each inscription level, by part: wheel, cabin, frame, axle. */
const INSCRIPTION_BONUSES = [
  both([MIN_ATK, MAX_ATK], 10),
  both([MIN_HP, MAX_HP], 100),
  both([CRIT], 30),
  both([DEF], 30),
];
const LEVELS = [1, 2].flatMap((order) => range(0, 4).map((level) => ({ order, level }))).concat({ order: 3, level: 0 });
const great = vehicles.filter(({ order }) => order >= MIN_INSCRIPTION_ORDER);

writeRows(
  'VehicleInscriptionLevelRef',
  great.flatMap((vehicle) =>
    INSCRIPTION_BONUSES.flatMap((effect, part) =>
      LEVELS.map(({ order, level }, i) => {
        const refId = 10_000 * vehicle.order + 100 * (part + 1) + i + 1;
        return {
          refId,
          vehicleRefId: vehicle.id,
          partId: part + 1,
          order,
          level,
          name: ORDERS[order - 1]! + (NUMBERS[level - 1] ?? ''),
          effect: i === 0 ? [] : effect,
          ...(i < LEVELS.length - 1 && { cost: item(INSCRIPTION, 5 * order), nextId: refId + 1 }),
        };
      }),
    ),
  ),
);

writeRows(
  'VehicleInscriptionRef',
  great.flatMap((vehicle) =>
    ['微鸣', '和鸣', '共鸣'].map((name, i) => ({
      refId: 10 * vehicle.order + i + 1,
      vehicleRefId: vehicle.id,
      order: i + 1,
      effectLevel: i,
      name,
      effect: [OPERATE, MIN_ATK, MAX_ATK, MIN_HP, MAX_HP].map((type) => [type, 0, 500]),
      effName: `echo${i + 1}`,
    })),
  ),
);
