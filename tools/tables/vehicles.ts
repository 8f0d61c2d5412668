import { writeRows } from './rowFile';

/** Writes the tables of the vehicles: `npx tsx tools/tables/vehicles.ts`. Their names, looks and prices stand here. */

interface Vehicle {
  readonly order: number;
  readonly quality: number;
  readonly name: string;
  readonly desc: string;
  /** What it is built from; nothing for the plainest. */
  readonly from?: readonly [order: number, quality: number];
  readonly look: Readonly<Record<string, string>>;
}

/** From the plainest of each order to its best. */
const VEHICLES: readonly Vehicle[] = [
  {
    order: 1,
    quality: 1,
    name: '独轮车',
    desc: '吱呀吱呀，推着一天的好生意。',
    look: { body: 'barrow', roof: 'bare', wheel: 'single', dye: 'mint', beast: 'none' },
  },
  {
    order: 1,
    quality: 2,
    name: '板车',
    desc: '两只轮子一块板，什么货都装得下。',
    look: { body: 'wagon', roof: 'bare', wheel: 'wooden', dye: 'sky', beast: 'none' },
  },
  {
    order: 1,
    quality: 3,
    name: '竹轿',
    desc: '青竹编成，上坡下桥都轻巧。',
    look: { body: 'chair', roof: 'parasol', wheel: 'poles', dye: 'jade', beast: 'none' },
  },
  {
    order: 1,
    quality: 4,
    name: '乌篷船',
    desc: '一篷烟雨，一橹春风。',
    look: { body: 'sampan', roof: 'reed', wheel: 'water', dye: 'gold', beast: 'none' },
  },
  {
    order: 1,
    quality: 5,
    name: '青布轿',
    desc: '放下帘子，街上的热闹就成了画。',
    look: { body: 'sedan', roof: 'dome', wheel: 'poles', dye: 'sky', beast: 'none' },
  },
  {
    order: 2,
    quality: 1,
    name: '油壁车',
    desc: '郎骑青骢马，妾乘油壁车。',
    from: [1, 2],
    look: { body: 'coach', roof: 'dome', wheel: 'wooden', dye: 'coral', beast: 'none' },
  },
  {
    order: 2,
    quality: 2,
    name: '骡车',
    desc: '拉车的骡子认得每一家点心铺。',
    look: { body: 'wagon', roof: 'luggage', wheel: 'wooden', beast: 'mule', dye: 'gold' },
  },
  {
    order: 2,
    quality: 3,
    name: '花轿',
    desc: '一路撒着花瓣，谁见了都要贺一声。',
    look: { body: 'sedan', roof: 'garden', wheel: 'poles', dye: 'rose', beast: 'none' },
  },
  {
    order: 2,
    quality: 4,
    name: '轻马车',
    desc: '小马跑得快，铃铛响得脆。',
    look: { body: 'coach', roof: 'striped', wheel: 'wooden', beast: 'horse', dye: 'lilac' },
  },
  {
    order: 2,
    quality: 5,
    name: '莲舟',
    desc: '从藕花深处摇出来的小船。',
    look: { body: 'lotus', roof: 'parasol', wheel: 'water', dye: 'rose', beast: 'none' },
  },
  {
    order: 3,
    quality: 1,
    name: '翠盖车',
    desc: '翠羽为盖，远远就知道是谁来了。',
    from: [2, 2],
    look: { body: 'globe', roof: 'parasol', wheel: 'gilded', dye: 'coral', beast: 'none' },
  },
  {
    order: 3,
    quality: 2,
    name: '朱轮车',
    desc: '朱漆的轮子，走过便留下一路喝彩。',
    look: { body: 'coach', roof: 'pagoda', wheel: 'gilded', dye: 'coral', beast: 'none' },
  },
  {
    order: 3,
    quality: 3,
    name: '八抬轿',
    desc: '八个人抬得稳稳当当，茶都不会洒。',
    look: { body: 'sedan', roof: 'pagoda', wheel: 'poles', dye: 'coral', beast: 'none' },
  },
  {
    order: 3,
    quality: 4,
    name: '四马车',
    desc: '四匹白马并着跑，像一阵春雪。',
    look: { body: 'coach', roof: 'pagoda', wheel: 'gilded', beast: 'team', dye: 'sky' },
  },
  {
    order: 3,
    quality: 5,
    name: '龙舟',
    desc: '鼓声一响，满江的人都回头。',
    look: { body: 'dragon', roof: 'striped', wheel: 'water', dye: 'gold', beast: 'none' },
  },
  {
    order: 4,
    quality: 3,
    name: '画舫',
    desc: '推窗是水，挂灯是月，摆一桌就是宴。',
    from: [3, 2],
    look: { body: 'barge', roof: 'pagoda', wheel: 'water', dye: 'coral', beast: 'none' },
  },
  {
    order: 5,
    quality: 4,
    name: '七香车',
    desc: '七种香木造成，人过了三条街，香还没散。',
    from: [4, 3],
    look: { body: 'globe', roof: 'garden', wheel: 'blossoming', dye: 'lilac', beast: 'none' },
  },
  {
    order: 6,
    quality: 5,
    name: '凤辇',
    desc: '金凤衔着流苏，只为最会做生意的人停下。',
    from: [5, 4],
    look: { body: 'phoenix', roof: 'pagoda', wheel: 'gilded', dye: 'rose', beast: 'none' },
  },
];
const HIGHEST = [40, 60, 80, 100, 120, 150];
/** Those from here on take inscriptions, and move. */
const GREAT = 4;

const [OPERATE, MIN_ATK, MAX_ATK, MIN_HP, MAX_HP, CRIT, DEF] = [1, 2, 3, 4, 5, 6, 7];
const [MONEY, DIAMONDS, IRON, PART, INSCRIPTION] = [100001, 100002, 200009, 200010, 200158];
const [GARAGE, VEHICLE] = [601, 30];

const range = (from: number, to: number): number[] => Array.from({ length: to - from + 1 }, (_, i) => from + i);
const idOf = (order: number, quality: number): number => 212_000 + 10 * order + quality;
const costOf = (item: number, count: number): string => `1_${item}_${count}`;

const vehicles = VEHICLES.map((one) => ({ ...one, id: idOf(one.order, one.quality) }));

writeRows(
  'VehicleRef',
  vehicles.map(({ id, name, order, quality, look }) => ({
    id,
    name,
    order,
    quality,
    maxEnhanceLevel: HIGHEST[order - 1],
    ...(order >= GREAT && { showSpine: 1 }),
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
    const highest = HIGHEST[order - 1]!;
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
        ...(level < highest && { cost: costOf(IRON, 1 + Math.floor(level / 5)) }),
      };
    });
  }),
);

// Building one from two

/** Two minutes of what shops earn when the garage opens. */
const WORK = 9_000_000;
const TWO = 2;
const parentOf = ({ order, quality, from }: Vehicle): readonly [number, number] => from ?? [order, quality - 1];
/** How many of the plainest are in it. */
const plainIn = (id: number): number => {
  const one = vehicles.find((vehicle) => vehicle.id === id);
  return one ? TWO * plainIn(idOf(...parentOf(one))) || 1 : 0;
};

writeRows(
  'VehicleComposeRef',
  vehicles.slice(1).map((one) => ({
    id: one.id,
    consumeGoods: `${costOf(idOf(...parentOf(one)), TWO)},${costOf(MONEY, WORK * plainIn(one.id))}`,
  })),
);

// Refits

writeRows(
  'VehicleRefinementConsumeRef',
  vehicles
    .filter(({ order }) => order > 1)
    .map(({ id }) => ({
      refId: id,
      cost: [0, 10, 30]
        .map((diamonds) => costOf(PART, 1) + (diamonds ? `,${costOf(DIAMONDS, diamonds)}` : ''))
        .join('#'),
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
/** What a step adds, by part: wheel, cabin, frame, axle. */
const STEP = [both([MIN_ATK, MAX_ATK], 10), both([MIN_HP, MAX_HP], 100), both([CRIT], 30), both([DEF], 30)];
const LEVELS = [1, 2].flatMap((order) => range(0, 4).map((level) => ({ order, level }))).concat({ order: 3, level: 0 });
const great = vehicles.filter(({ order }) => order >= GREAT);

writeRows(
  'VehicleInscriptionLevelRef',
  great.flatMap((vehicle) =>
    STEP.flatMap((effect, part) =>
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
          ...(i < LEVELS.length - 1 && { cost: costOf(INSCRIPTION, 5 * order), nextId: refId + 1 }),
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
