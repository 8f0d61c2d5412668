import { CRIT, DEF, item, MAX_ATK, MAX_HP, MIN_ATK, MIN_HP, OPERATE, range } from '#tools/tables/cells';
import { writeRows } from '#tools/tables/rowFile';

/** Generates the design tables of pets. Run it with `npx tsx src/features/partners/pet/rows/pets.ts`. */

const [FOOD, SOUL_STONE, POINTS] = [200115, 200116, 212090];
const [EGGS, PET, COUNTER] = [5087, 28, 3];

interface Pet {
  readonly name: string;
  readonly desc: string;
  readonly order: number;
  /** Type of the pet's fourth attribute. Only pets of the two highest qualities have one. */
  readonly fourth?: number;
  readonly look: Readonly<Record<string, string>>;
}

const PETS: readonly Pet[] = [
  {
    name: '芦花鸡',
    desc: '天不亮就来催开铺，比更夫还准时。',
    order: 1,
    look: { kind: 'hen', marking: 'striped', face: 'bright', coat: 'smoke' },
  },
  { name: '灰兔', desc: '竖着耳朵听街上的行情。', order: 1, look: { kind: 'rabbit', coat: 'smoke' } },
  {
    name: '橘猫',
    desc: '睡在账本上，谁也别想多翻一页。',
    order: 2,
    look: { kind: 'cat', marking: 'striped', coat: 'ginger' },
  },
  { name: '黄犬', desc: '送客送到街口，再自己跑回来。', order: 2, look: { kind: 'dog', coat: 'honey' } },
  {
    name: '鹦哥',
    desc: '学会的第一句话是“恭喜发财”。',
    order: 3,
    fourth: CRIT,
    look: { kind: 'parrot', marking: 'plain', coat: 'mint' },
  },
  {
    name: '梅花鹿',
    desc: '踏着落花来，身上也开着花。',
    order: 3,
    fourth: DEF,
    look: { kind: 'deer', marking: 'freckled', coat: 'cocoa' },
  },
  {
    name: '雪狐',
    desc: '只在初雪的夜里，让有缘人看见。',
    order: 4,
    fourth: CRIT,
    look: { kind: 'fox', marking: 'plain', wear: 'scarf', eyes: 'sky', dye: 'sky', coat: 'snow' },
  },
  {
    name: '白鹤',
    desc: '一声清唳，整条街都静了下来。',
    order: 4,
    fourth: DEF,
    look: { kind: 'crane', marking: 'plain', wear: 'pearls', coat: 'snow' },
  },
];
const BOOK = ['农家小院', '灶前檐下', '花间来客', '云外仙踪'];

/**
 * Creates a pet's attribute list. `unit` is the pet's attack, and the other attributes are multiples of it. Minimum and
 * maximum are equal: views show only the minimum, but calculations use both.
 */
const effectOf = ({ fourth }: Pet, unit: number): number[][] => [
  [OPERATE, 80 * unit, 0],
  [MIN_ATK, unit, 0],
  [MAX_ATK, unit, 0],
  [MIN_HP, 10 * unit, 0],
  [MAX_HP, 10 * unit, 0],
  ...(fourth ? [[fourth, 2 * unit, 0]] : []),
];

const pets = PETS.map((one, i) => ({ ...one, id: 212_071 + i, size: one.order + 2 }));

writeRows(
  'PetRef',
  pets.map(({ id, name, desc, order, fourth, look }) => ({
    refId: id,
    name,
    desc,
    order,
    attrId: [OPERATE, MIN_ATK, MIN_HP, ...(fourth ? [fourth] : [])],
    activeReward: item(SOUL_STONE, 5 * order),
    look,
  })),
);

const DIRECT_SALE = 1;
writeRows('ItemRef.pet', [
  ...pets.map(({ id, name, desc, order }) => ({
    refId: id,
    type: PET,
    name,
    icon: `${id}`,
    order: order + 1,
    desc,
    group: 3,
    maxPile: 0,
    price: item(FOOD, 5 * 2 ** order),
    saleType: DIRECT_SALE,
    obtainMethod: [EGGS],
  })),
  {
    refId: POINTS,
    type: COUNTER,
    name: '缘分',
    icon: 'paw-gold',
    order: 4,
    desc: '每孵一枚蛋就多十份，可在萌宠小铺换礼物。',
    obtainMethod: [EGGS],
  },
]);

const LEVELS = 30;
writeRows(
  'PetLevelRef',
  pets.flatMap((pet) =>
    range(0, LEVELS).map((level) => ({
      refId: pet.id,
      level,
      ...(level < LEVELS && { cost: item(FOOD, 2 + level) }),
      effect: effectOf(pet, pet.size * (level + 5)),
    })),
  ),
);

const SOULS = 5;
/** Number of pet levels that add as much to the attributes as all soul stone upgrades of one soul level. */
const LEVELS_PER_SOUL = 5;
writeRows(
  'PetSoulRef',
  pets.flatMap((pet) =>
    range(0, SOULS).map((level) => {
      const unit = LEVELS_PER_SOUL * pet.size * Math.min(SOULS, level + 1);
      const isLast = level === SOULS;
      return {
        refId: pet.id,
        level,
        ...(!isLast && {
          cost: item(SOUL_STONE, 1),
          costNext: item(SOUL_STONE, LEVELS_PER_SOUL * (level + 1)),
          needLevel: LEVELS_PER_SOUL * (level + 1),
        }),
        effect: effectOf(pet, LEVELS_PER_SOUL * pet.size * level),
        maxOperate: 80 * unit,
        maxAtk: unit,
        maxHP: 10 * unit,
        ...(pet.fourth === CRIT && { maxCrit: 2 * unit }),
        ...(pet.fourth === DEF && { maxDef: 2 * unit }),
      };
    }),
  ),
);

const STARS = 10;
writeRows(
  'PetStarRef',
  pets.flatMap((pet) =>
    range(0, STARS).map((star) => ({
      refId: pet.id,
      star,
      ...(star < STARS && { cost: item(pet.id, star < STARS / 2 ? 1 : 2) }),
      effect: star === 0 ? [] : effectOf(pet, 0).map(([type]) => [type, 0, 400 * star]),
    })),
  ),
);

writeRows(
  'PetBookRef',
  BOOK.map((name, i) => ({
    refId: i + 1,
    name,
    petId: pets.filter(({ order }) => order === i + 1).map(({ id }) => id),
    effect: [MIN_ATK, MAX_ATK, MIN_HP, MAX_HP].map((type) => [type, 0, 100]),
  })),
);
