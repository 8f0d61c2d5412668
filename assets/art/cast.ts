import { armPoses } from './body';
import type { handheldThings } from './clothes/handhelds';
import type { BackHair, Fringe, Look, Ornament } from './head';
import type { IconName } from './icons';

/** Character with a fixed look, which is the same in all pictures. */
export interface Person extends Partial<Look> {
  readonly name: string;
  /** Seed for generating the outfit; for men the name of an outfit in `menswear.ts`. */
  readonly clothes: string;
  /** Object in the character's hand: a handheld item from the wardrobe, an icon, or an abacus. */
  readonly holds?: keyof typeof handheldThings | IconName | 'abacus';
}

export type Region = '江南' | '中原' | '岭南' | '塞北';

/** Character who works and fights for the player, with a home region and a quality. */
export interface Partner extends Person {
  readonly region: Region;
  readonly quality: 'blue' | 'purple' | 'orange' | 'red';
}

const person =
  (man: boolean) =>
  (
    name: string,
    clothes: string,
    hair: string,
    fringe: Fringe,
    back: BackHair,
    ornament: Ornament,
    accent: string,
    more?: Partial<Person>,
  ): Person => ({
    name,
    clothes,
    man,
    hair,
    fringe,
    back,
    ornament,
    accent,
    expression: 'smile',
    ...(more?.holds && { pose: armPoses.showing }),
    ...more,
  });
const man = person(true);
const woman = person(false);
const of = (region: Region, quality: Partner['quality'], somebody: Person): Partner => ({
  ...somebody,
  region,
  quality,
});

const ink = '#3c3a52';
const black = '#4a3340';
const umber = '#6b4238';
const chestnut = '#8c5540';
const amber = '#c98f5c';
const plum = '#7d4a5e';
const silver = '#a59db8';
const midnight = '#47508a';

const partners: Readonly<Record<number, Partner>> = {
  101: of(
    '江南',
    'blue',
    woman('阿梨', 'dress39', chestnut, 'airy', 'twinBuns', 'blossoms', '#f9d98c', {
      eyes: '#8a5234',
      lean: 4,
      expression: 'happy',
    }),
  ),
  102: of(
    '中原',
    'purple',
    man('沈砚', 'cloud', ink, 'combed', 'long', 'guan', '#8fd6bd', {
      features: ['oval', 'almond', 'fine', 'straight', 'small'],
      holds: 'book',
      eyes: '#5b7fb8',
      lean: -2,
    }),
  ),
  103: of(
    '岭南',
    'purple',
    man('顾清商', 'ember', plum, 'tousled', 'ponytail', 'none', '#a98be6', {
      features: ['oval', 'long', 'fine', 'arched', 'sly', 'mole'],
      holds: 'diamond',
      eyes: '#7d5cb0',
      lean: 4,
    }),
  ),
  104: of(
    '江南',
    'orange',
    man('陆云舟', 'slate', chestnut, 'tousled', 'short', 'cap', '#5a8fd0', {
      features: ['firm', 'round', 'full', 'button', 'wide'],
      pose: armPoses.akimbo,
      eyes: '#4f9a86',
      lean: -4,
      expression: 'happy',
    }),
  ),
  105: of(
    '岭南',
    'blue',
    woman('白芷', 'dress16', umber, 'curtain', 'braid', 'kerchief', '#8fcfae', {
      features: ['oval', 'soft', 'straight', 'straight', 'full'],
      holds: 'bouquet',
      eyes: '#4f9a86',
      lean: -3,
      expression: 'gentle',
    }),
  ),
  106: of(
    '江南',
    'purple',
    woman('叶知秋', 'dress2', '#b3653c', 'sweep', 'bob', 'beret', '#d97a3c', {
      features: ['round', 'almond', 'full', 'button', 'wide', 'freckles'],
      holds: 'brush',
      eyes: '#a8643c',
      lean: 3,
    }),
  ),
  107: of(
    '中原',
    'orange',
    woman('温如玉', 'dress10', black, 'curtain', 'long', 'phoenix', '#8fd6bd', {
      features: ['oval', 'almond', 'fine', 'straight', 'small'],
      pose: armPoses.folded,
      eyes: '#4f9a86',
      lean: -4,
      expression: 'gentle',
    }),
  ),
  108: of(
    '塞北',
    'red',
    woman('江晚', 'dress11', midnight, 'sweep', 'wavy', 'tiara', '#f2605a', {
      features: ['oval', 'long', 'fine', 'small', 'full', 'mole'],
      pose: armPoses.akimbo,
      eyes: '#7d5cb0',
      lean: 3,
    }),
  ),
  109: of(
    '江南',
    'blue',
    woman('苏绾', 'dress1', black, 'straight', 'bun', 'pin', '#f79bb4', {
      features: ['oval', 'soft', 'fine', 'small', 'small', 'mole'],
      holds: 'roundFan',
      eyes: '#5b7fb8',
      lean: -3,
    }),
  ),
  110: of(
    '中原',
    'purple',
    man('秦越', 'maple', silver, 'combed', 'long', 'none', '#62b6ea', {
      features: ['heart', 'soft', 'straight', 'straight', 'wide'],
      holds: 'potion',
      eyes: '#5b7fb8',
      spectacles: '#b9853c',
      lean: 2,
    }),
  ),
  111: of(
    '岭南',
    'orange',
    woman('方晴', 'dress33', amber, 'airy', 'wavy', 'straw', '#f47a78', {
      features: ['firm', 'almond', 'full', 'button', 'wide'],
      eyes: '#4f9a86',
      lean: 5,
      expression: 'happy',
    }),
  ),
  112: of(
    '岭南',
    'blue',
    woman('豆蔻', 'dress24', '#5c3a4a', 'straight', 'twinBuns', 'ribbon', '#5cc48c', {
      features: ['round', 'round', 'straight', 'button', 'small'],
      holds: 'cake',
      eyes: '#8a5234',
      lean: -5,
      expression: 'happy',
    }),
  ),
  113: of(
    '塞北',
    'blue',
    man('石砺', 'frost', umber, 'tousled', 'short', 'headband', '#c9605a', {
      features: ['firm', 'almond', 'full', 'broad', 'wide'],
      pose: armPoses.akimbo,
      eyes: '#8a5234',
      skin: '#f6cba8',
      beard: 'stubble',
      lean: 2,
    }),
  ),
  114: of(
    '塞北',
    'purple',
    woman('阿依', 'dress40', black, 'curtain', 'braid', 'fur', '#d9567a', {
      features: ['round', 'almond', 'full', 'button', 'wide', 'freckles'],
      holds: 'map',
      eyes: '#a8643c',
      skin: '#fbd8c0',
      lean: 4,
      expression: 'happy',
    }),
  ),
  115: of(
    '塞北',
    'orange',
    man('穆川', 'moss', ink, 'combed', 'ponytail', 'feather', '#f0a03c', {
      features: ['firm', 'soft', 'straight', 'arched', 'sly'],
      pose: armPoses.akimbo,
      eyes: '#8a5234',
      skin: '#fbd8c0',
      lean: -3,
    }),
  ),
  116: of(
    '中原',
    'red',
    woman('谢明珠', 'dress12', plum, 'airy', 'wavy', 'phoenix', '#f47a9a', {
      features: ['heart', 'long', 'fine', 'straight', 'full', 'rouge'],
      holds: 'featherFan',
      eyes: '#7d5cb0',
      lean: 3,
      expression: 'gentle',
    }),
  ),
};

const story: Readonly<Record<number, Person>> = {
  900001: man('胡三', 'fern', black, 'tousled', 'short', 'headband', '#d0743c', {
    features: ['round', 'almond', 'full', 'broad', 'wide', 'years'],
    holds: 'abacus',
    skin: '#f3c4a0',
    beard: 'full',
  }),
  900002: man('钱四海', 'plum', silver, 'combed', 'short', 'silk', '#6a4f8c', {
    features: ['round', 'soft', 'straight', 'arched', 'sly', 'years'],
    holds: 'ingot',
    beard: 'goatee',
  }),
  900003: woman('钱如意', 'dress5', '#9a5a3c', 'sweep', 'wavy', 'tiara', '#f2605a', {
    features: ['heart', 'long', 'full', 'arched', 'full', 'mole'],
    holds: 'spool',
    expression: 'gentle',
  }),
  900004: man('阿虎', 'amber', umber, 'tousled', 'short', 'kerchief', '#5f86b8', {
    features: ['firm', 'soft', 'full', 'broad', 'wide'],
    skin: '#f3c4a0',
    beard: 'stubble',
    expression: 'happy',
  }),
  900005: man('阿豹', 'dune', chestnut, 'tousled', 'short', 'straw', '#c9605a', {
    features: ['oval', 'long', 'straight', 'arched', 'sly'],
    pose: armPoses.akimbo,
  }),
  /** The heroine's teacher */
  900011: woman('云姨', 'dress1', '#6d5a78', 'curtain', 'lowBun', 'pin', '#8fd6bd', {
    features: ['oval', 'soft', 'fine', 'straight', 'small', 'years'],
    pose: armPoses.folded,
    eyes: '#7d5cb0',
    expression: 'gentle',
  }),
  900012: woman('知府夫人', 'dress11', '#5c3a4a', 'sweep', 'tower', 'phoenix', '#fbb437', {
    features: ['round', 'almond', 'fine', 'broad', 'full', 'years'],
    holds: 'featherFan',
    expression: 'gentle',
  }),
  /** Old man who witnessed the leases of the street twenty years ago */
  900013: man('老中人', 'mist', '#c9c4d6', 'combed', 'short', 'none', '#8a6a3c', {
    features: ['oval', 'soft', 'full', 'broad', 'small', 'years'],
    beard: 'full',
    expression: 'gentle',
  }),
  900006: man('阿牛', 'dusk', ink, 'combed', 'short', 'headband', '#f0a03c', {
    features: ['round', 'round', 'straight', 'broad', 'small'],
    pose: armPoses.folded,
    skin: '#f6cba8',
    beard: 'moustache',
  }),
};

/** The four soulmates: men that the player can get close to. Each looks after a city. */
const soulmates: Readonly<Record<string, Person>> = {
  soulmate1: man('林听雨', 'river', '#2f4a5e', 'tousled', 'bun', 'headband', '#5587c0', {
    features: ['oval', 'soft', 'fine', 'straight', 'small'],
    pose: armPoses.folded,
    eyes: '#4f9a86',
    expression: 'gentle',
    lean: -2,
  }),
  soulmate2: man('裴长安', 'capital', black, 'combed', 'short', 'none', '#f0b95a', {
    features: ['heart', 'almond', 'straight', 'arched', 'wide'],
    holds: 'contract',
    eyes: '#a8643c',
    spectacles: '#d9a441',
    lean: -3,
  }),
  soulmate3: man('许南星', 'harbour', amber, 'tousled', 'short', 'none', '#6cbf6a', {
    features: ['round', 'round', 'full', 'button', 'wide', 'freckles'],
    holds: 'fruit',
    eyes: '#4f9a86',
    skin: '#f6cba8',
    lean: 3,
    expression: 'happy',
  }),
  soulmate4: man('顾北川', 'steppe', silver, 'tousled', 'long', 'fur', '#8fb0ee', {
    features: ['firm', 'long', 'full', 'arched', 'small'],
    pose: armPoses.akimbo,
    eyes: '#5b7fb8',
    skin: '#fbd8c0',
    beard: 'stubble',
    lean: 2,
  }),
};

/** Townspeople, by trade. They host dialogs and take part in random events. */
const trades = {
  tailor: woman('裁缝', 'dress28', chestnut, 'sweep', 'bun', 'pin', '#a98be6', {
    features: ['oval', 'almond', 'fine', 'straight', 'wide', 'years'],
    holds: 'scissors',
    eyes: '#7d5cb0',
    spectacles: '#a8573c',
  }),
  clerk: man('账房', 'jade', umber, 'combed', 'short', 'visor', '#e39a45', {
    features: ['oval', 'round', 'straight', 'arched', 'small'],
    holds: 'money',
    eyes: '#4f9a86',
    beard: 'moustache',
  }),
  banker: man('票号东家', 'mist', silver, 'combed', 'short', 'silk', '#8a4452', {
    features: ['firm', 'long', 'full', 'broad', 'wide', 'years'],
    holds: 'ingot',
    beard: 'goatee',
  }),
  postman: man('信使', 'slate', amber, 'tousled', 'short', 'cap', '#4f9fd8', {
    features: ['round', 'round', 'fine', 'button', 'wide', 'freckles'],
    holds: 'mail',
    eyes: '#5b7fb8',
    expression: 'happy',
  }),
  gardener: woman('花匠', 'dress36', amber, 'airy', 'braid', 'straw', '#6cbf6a', {
    features: ['round', 'soft', 'straight', 'button', 'wide', 'freckles'],
    holds: 'water',
    eyes: '#4f9a86',
    expression: 'happy',
  }),
  scholar: man('先生', 'leaf', ink, 'combed', 'long', 'scholar', '#56608f', {
    features: ['oval', 'soft', 'fine', 'straight', 'small', 'years'],
    holds: 'book',
    spectacles: '#8a6a3c',
  }),
  poet: man('诗人', 'wave', plum, 'tousled', 'bun', 'guan', '#f0b95a', {
    features: ['heart', 'soft', 'fine', 'straight', 'sly'],
    holds: 'story',
  }),
  cook: woman('厨娘', 'dress15', umber, 'curtain', 'bob', 'toque', '#f47a78', {
    features: ['round', 'soft', 'full', 'broad', 'wide'],
    holds: 'cake',
    expression: 'happy',
  }),
  teahouse: woman('茶楼掌柜', 'dress19', black, 'curtain', 'bun', 'phoenix', '#5cc48c', {
    features: ['heart', 'long', 'straight', 'straight', 'full', 'mole'],
    holds: 'tea',
    expression: 'gentle',
  }),
  porter: man('伙计', 'reed', chestnut, 'tousled', 'short', 'kerchief', '#f2854a', {
    features: ['round', 'soft', 'straight', 'button', 'wide'],
    holds: 'gift',
    expression: 'happy',
  }),
  pedlar: man('货郎', 'jade', umber, 'combed', 'long', 'straw', '#e0a04e', {
    features: ['round', 'soft', 'full', 'broad', 'wide', 'years'],
    holds: 'silk',
    skin: '#f6cba8',
    beard: 'goatee',
    expression: 'happy',
  }),
  captain: man('船长', 'wolf', black, 'tousled', 'ponytail', 'cap', '#4a5f9c', {
    features: ['firm', 'almond', 'full', 'arched', 'sly', 'years'],
    holds: 'telescope',
    beard: 'stubble',
  }),
  sailor: man('水手', 'noon', '#b3653c', 'tousled', 'short', 'headband', '#4f9fd8', {
    features: ['oval', 'almond', 'straight', 'straight', 'wide'],
    holds: 'ship',
    skin: '#f6cba8',
    expression: 'happy',
  }),
  herald: woman('司仪', 'drum', plum, 'straight', 'ponytail', 'beret', '#f2605a', {
    features: ['firm', 'almond', 'fine', 'arched', 'wide', 'rouge'],
    holds: 'megaphone',
    expression: 'happy',
  }),
  mason: man('匠人', 'frost', umber, 'tousled', 'short', 'helmet', '#fbb437', {
    features: ['round', 'soft', 'full', 'broad', 'wide', 'years'],
    holds: 'hammer',
    skin: '#f6cba8',
    beard: 'stubble',
    expression: 'happy',
  }),
  guard: man('护院', 'opal', ink, 'combed', 'ponytail', 'headband', '#d9504e', { holds: 'shield' }),
  friend: woman('邻家姑娘', 'dress22', '#b3764c', 'airy', 'ponytail', 'ribbon', '#f79bb4', {
    holds: 'heart',
    eyes: '#5b7fb8',
    expression: 'happy',
  }),
  child: woman('小童', 'dress13', chestnut, 'straight', 'twinBuns', 'none', '#f47a78', {
    features: ['round', 'round', 'fine', 'button', 'small'],
    holds: 'candy',
    expression: 'happy',
    childHeight: 0.74,
  }),
} as const satisfies Record<string, Person>;

export const isHost = (name: string): boolean => name in trades;

/** Fixed look of the heroine for pictures that ignore the player's clothes, such as the login screen. */
const owner = woman('掌柜', '506112', umber, 'airy', 'wavy', 'blossoms', '#f47a78', { eyes: '#8a5234' });

/** Default avatar of players who haven't chosen one: the heroine in another dress. */
const newcomer = woman('新掌柜', 'tang42845', plum, 'sweep', 'long', 'blossoms', '#f79bb4', {
  eyes: '#8a5234',
  skin: '#ffe6d5',
  lean: 3.45,
});

const everybody: ReadonlyMap<string, Person | Partner> = new Map(
  Object.entries({ ...partners, ...story, ...soulmates, ...trades, owner, tang42845: newcomer }),
);

/** Finds a character by name or id. "q_101" and 300101 also find partner 101, and 400201 finds soulmate 2. */
export const findPerson = (id: string | number): Person | Partner | undefined =>
  everybody.get(
    String(id)
      .replace(/^400(\d)\d\d$/, 'soulmate$1')
      .replace(/^\D*(?:300)?(?=\d{3}$)/, ''),
  );
