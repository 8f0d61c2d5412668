import { sleepingCat } from './cat';
import { figure, type GarmentKind, garmentIcon, garmentKinds, outfit } from './figure';
import { lookOf } from './head';
import { type IconName, iconArt, iconNames } from './icons';
import { skin, starShape } from './kit';
import { logo, word } from './lettering';
import { blossom } from './ornaments';
import { avatar, bust, cardPortrait, peeking, roundAvatar } from './people';
import { chatBubble, headFrame } from './personal';
import {
  boat,
  cityMap,
  festiveGround,
  home,
  login,
  pageGround,
  petal,
  portraitGround,
  shopInterior,
  street,
  streetBridge,
  streetLayers,
  streetTile,
  sunlight,
} from './scenes';
import { type ShopName, shop, shopNames } from './shops';
import {
  type Art,
  art,
  circle,
  darker,
  group,
  hash,
  lighter,
  line,
  path,
  radial,
  rect,
  type Size,
  strip,
  stroke,
  toSvg,
  vertical,
} from './svg';
import { type Skin, type SkinName, skins } from './tokens';
import { walker } from './walkers';

interface Request {
  /** The path without its ending. */
  readonly path: string;
  /** Its last part. */
  readonly name: string;
  /** The last number in the name, or 0. */
  readonly number: number;
  /** Grey, unlit or unselected twin of another picture. */
  readonly dim: boolean;
  readonly size: Size | undefined;
}

const choose = <T>(list: readonly T[], key: string | number): T =>
  list[(typeof key === 'number' ? key : hash(key)) % list.length] as T;

const tints = ['#f47a78', '#fbb437', '#5cc48c', '#62b6ea', '#a98be6', '#f79bb4'] as const;

const TILE = 375;
/** Wide scenes load in tiles, counted from 1. */
const tile = (scene: Art, index: number): Art => strip(scene, (Math.max(1, index) - 1) * TILE, TILE);

const backgrounds: readonly (() => Art)[] = [
  () => pageGround(),
  () => pageGround('#c9b4ee'),
  () => pageGround('#a9d8e8'),
  () => pageGround('#f7cf9a'),
  () => festiveGround('#f58d84'),
  () => festiveGround('#9a7fdc'),
  () => festiveGround('#f5ae55'),
  home,
];

/** An icon standing on a coloured token: activities, entrances, anything without a picture of its own. */
const token = (name: IconName, tint: string): Art =>
  art(
    112,
    112,
    circle(56, 59, 50, darker(tint, 0.35)) +
      circle(56, 55, 50, vertical('#fffaee', lighter(tint, 0.4))) +
      circle(56, 55, 44, radial(lighter(tint, 0.85), lighter(tint, 0.35))) +
      group(iconArt(name).body, { x: 17, y: 15, scale: 0.78 }),
  );

const sparkle = (tint: string): Art =>
  art(
    200,
    200,
    circle(100, 100, 96, radial(`${lighter(tint, 0.6)}d0`, `${tint}50@45`, `${tint}00`)) +
      path(starShape(100, 100, 46), '#fffbe0d0') +
      [
        [40, 50],
        [158, 62],
        [60, 156],
        [150, 148],
      ]
        .map(([x = 0, y = 0], i) =>
          path(
            `M${x} ${y - 16 + i}Q${x + 2} ${y - 2} ${x + 16 - i} ${y}Q${x + 2} ${y + 2} ${x} ${y + 16 - i}Q${x - 2} ${y + 2} ${x - 16 + i} ${y}Q${x - 2} ${y - 2} ${x} ${y - 16 + i}Z`,
            '#fffdf0',
          ),
        )
        .join(''),
  );

const titlePlate = (seed: string): Art => {
  const tint = choose(tints, seed);
  return art(
    240,
    64,
    rect(10, 8, 220, 48, 24, darker(tint, 0.35)) +
      rect(10, 5, 220, 47, 23, vertical(lighter(tint, 0.35), tint), stroke('#ffe3a8', 3)) +
      blossom(34, 28, 13, '#fff3e6') +
      blossom(206, 28, 13, '#fff3e6') +
      line('M62 40H178', '#ffffff60', 2),
  );
};

/** One tier of stars follows another, each in its colour. */
const tierStar = ({ name, dim }: Request): Art => {
  if (dim) return skin('starOff');
  const tint = choose(['#ffb62e', '#62b6ea', '#a98be6', '#f47a78', '#5cc48c'], Number(name.slice(-1)) - 1);
  return art(
    44,
    44,
    path(starShape(22, 23, 19), vertical(lighter(tint, 0.5), tint), stroke(darker(tint, 0.35), 4)) +
      path(starShape(22, 23, 19), vertical(lighter(tint, 0.5), tint)) +
      path(starShape(20, 20, 9), '#fffbe090'),
  );
};

const priceTags = ['#74bcb1', '#f5ae55', '#ee6b67'];

/** Hangs on goods that are sold for less. */
const priceTag = ({ number }: Request): Art => {
  const tint = choose(priceTags, number - 1);
  return art(
    96,
    54,
    rect(2, 5, 92, 46, 16, darker(tint, 0.35)) +
      rect(2, 2, 92, 44, 16, vertical(lighter(tint, 0.3), tint), stroke('#fffaee', 3)),
  );
};

// ---- Items by what they are called or numbered

const currencies: Record<string, IconName> = { '100001': 'money', '100002': 'diamond', '100005': 'ingot' };
const goods: readonly IconName[] = iconNames.filter(
  (name) =>
    ![
      'setting',
      'search',
      'info',
      'exchange',
      'refresh',
      'share',
      'lock',
      'sound',
      'partner',
      'friend',
      'home',
      'shop',
      'city',
      'temple',
      'rank',
    ].includes(name),
);

const item = (name: string): Art => {
  const known = currencies[name] ?? iconNames.find((icon) => icon === name);
  if (known) return iconArt(known);
  return hash(name) % 4
    ? iconArt(choose(goods, name))
    : garmentIcon(choose<GarmentKind>(['dress', 'top', 'skirt', 'coat', 'shoes', 'handheld'], `${name} kind`), name);
};

// ---- Icons by words found in names

const meanings: readonly (readonly [RegExp, IconName])[] = [
  [/money|coin|dollar|qian|jinbi/i, 'money'],
  [/diamond|zuan|recharge|chongzhi/i, 'diamond'],
  [/gold|jin\b|ingot/i, 'ingot'],
  [/bag|beibao/i, 'bag'],
  [/task|renwu|rask|\brw_/i, 'task'],
  [/mail|youjian/i, 'mail'],
  [/friend|haoyou/i, 'friend'],
  [/chat|liaotian|\blt_/i, 'chat'],
  [/gift|libao|fuli|reward|welfare/i, 'gift'],
  [/vip/i, 'vip'],
  [/rank|paihang|phb/i, 'trophy'],
  [/arena|fight|pk/i, 'duel'],
  [/guild|shanghui|commerce/i, 'guild'],
  [/pet/i, 'pet'],
  [/vehicle|chm|car/i, 'carriage'],
  [/dress|cloth|suit|fashion|fsz/i, 'dress'],
  [/flower|bloom/i, 'flower'],
  [/farm|plant/i, 'sprout'],
  [/red_?packet|hongbao|\bhb_/i, 'redPacket'],
  [/spring|firework/i, 'firework'],
  [/observatory|gxl|telescope|zodiac/i, 'telescope'],
  [/silk_?road|ship|boat/i, 'ship'],
  [/invest/i, 'chart'],
  [/story|plot|mainline|thread/i, 'story'],
  [/wish|tree/i, 'tree'],
  [/shop|shangdian|stall|buy/i, 'shop'],
  [/music|sound/i, 'music'],
  [/calendar|sign|month|qd_/i, 'calendar'],
  [/time|speed|automatic/i, 'clock'],
  [/heart|love|soul/i, 'heart'],
  [/skill|book/i, 'book'],
  [/camera|share/i, 'camera'],
  [/feast|food/i, 'cake'],
  [/map|city/i, 'map'],
  [/temple/i, 'temple'],
];
const iconFor = (text: string): IconName =>
  meanings.find(([pattern]) => pattern.test(text))?.[1] ?? choose(goods, text);

const wordsInPictures: readonly (readonly [RegExp, string, string])[] = [
  [/_win$|success|gg_88_2$/i, '胜利', '#f9a03c'],
  [/defeat|_fail|gg_88_1$/i, '失败', '#8a86b8'],
  [/_draw$|gg_88_3$/i, '平局', '#62b2e2'],
  [/(?:score|grade|pj)_(?:01|S)$/, 'S', '#f0605c'],
  [/_SS$/, 'SS', '#f0605c'],
  [/(?:score|pj)_(?:02|A)$/, 'A', '#f9a03f'],
  [/(?:score|pj)_(?:03|B)$/, 'B', '#ab7be8'],
  [/(?:score|pj)_(?:04|C)$/, 'C', '#5aa9e8'],
];

// ---- What a path means. The first rule that matches draws.

type Rule = readonly [pattern: RegExp, draw: (request: Request) => Art];

/** Matches words in the last part of the path only. */
const named = (words: string): RegExp => new RegExp(`(?:${words})[^/]*$`, 'i');

const kitPiece =
  (name: SkinName) =>
  ({ size }: Request): Art =>
    skin(name, size);
const twin =
  (lit: SkinName, dim: SkinName) =>
  (request: Request): Art =>
    skin(request.dim ? dim : lit, request.size);

/** One state of a kit piece as a picture of its own: pictures outside the kit never hold several states. */
const face =
  (name: SkinName, state = 0) =>
  ({ size }: Request): Art => {
    const count = (skins[name] as Skin).states ?? 1;
    const whole = skin(name, size && { width: size.width, height: size.height * count });
    return art(whole.width, whole.height / count, group(whole.body, { y: (-state * whole.height) / count }));
  };

const buttonFor =
  (small: boolean) =>
  (request: Request): Art => {
    const dye = request.dim
      ? 'Plain'
      : choose(['Gold', 'Coral', 'Green', 'Violet'] as const, request.path.replace(/_(sel|click|\d+)$/i, ''));
    return face(`${small ? 'small' : 'button'}${dye}`)(request);
  };
const tabFor = (request: Request): Art => face('tab', request.dim ? 0 : 2)(request);
const shopFor = ({ number, path: key }: Request): ShopName => choose(shopNames, number ? number - 1 : key);

const shopPictures: Record<string, ShopName> = {
  maincity_building_cxf: 'boutique',
  maincity_building_zxj: 'jeweller',
  mainshop_building_kz: 'teahouse',
  maincity_building_yhc: 'perfumery',
  mainshop_building_zxj: 'patisserie',
  mainshop_building_yzp: 'florist',
  mainshop_building_zhp: 'bookshop',
  mainshop_building_jst: 'emporium',
};

const scenes: Record<string, () => Art> = {
  login,
  home,
  cityMap,
  street,
  streetSky: streetLayers.sky,
  streetTown: streetLayers.town,
  streetQuays: streetLayers.quays,
  boat,
  streetBridge,
  sunlight,
  petalPink: () => petal('#ffc3cb'),
  petalRose: () => petal('#f9a5b2'),
  portrait: portraitGround,
  pageCoral: pageGround,
  pageViolet: () => pageGround('#c9b4ee'),
  pageBlue: () => pageGround('#a9d8e8'),
  pageGold: () => pageGround('#f7cf9a'),
  pageGreen: () => pageGround('#b4dcb0'),
  festiveCoral: () => festiveGround('#f58d84'),
  festiveViolet: () => festiveGround('#9a7fdc'),
  festiveGold: () => festiveGround('#f5ae55'),
};

/** Heads that players choose, by the person they show: the player as her own figure, then partners by their ids. */
const heads: Readonly<Record<string, string>> = {
  0: 'tang42845',
  110001: 'tang42845',
  110002: '101',
  110003: '102',
  110004: '103',
  110005: '106',
  110006: '108',
  110007: '107',
  110008: '105',
};

/** Pictures that a layout can ask for outright, as `ui/kit/<collection>/<name>.png`. People are named by any seed. */
const collections: Record<string, (name: string) => Art> = {
  icon: (name) => iconArt(iconNames.includes(name as IconName) ? (name as IconName) : iconFor(name)),
  scene: (name) => (scenes[name] ?? pageGround)(),
  shop: (name) => shop(shopNames.includes(name as ShopName) ? (name as ShopName) : choose(shopNames, name)),
  interior: (name) => shopInterior(shopNames.includes(name as ShopName) ? (name as ShopName) : choose(shopNames, name)),
  avatar: (name) => avatar(name),
  head: (name) => roundAvatar(heads[name] ?? name),
  card: (name) => cardPortrait(name),
  bust: (name) => bust(name),
  peek: (name) => peeking(name),
  cat: () => art(240, 170, sleepingCat()),
  figure: (name) => figure(lookOf(name, false), outfit(name)),
  walker: (name) => walker(name.replace(/-\d$/, ''), Number(/-(\d)$/.exec(name)?.[1] ?? 0)),
  garment: (name) => garmentIcon(garmentKinds.find((kind) => name.startsWith(kind)) ?? 'dress', name),
};

const serverStates = ['#ee6a5f', '#f5b03e', '#4fc27f', '#b7a9a0'];

const rules: readonly Rule[] = [
  // The kit and the named icons
  [
    /^ui\/kit\/\w+\/[^/]+$/,
    ({ path: key, name }) => {
      const drawer = collections[key.split('/')[2] ?? ''];
      return drawer ? drawer(name) : token(iconFor(name), choose(tints, key));
    },
  ],
  [/^ui\/kit\//, ({ name, size }) => (name in skins ? skin(name as SkinName, size) : skin('card', size))],
  // Pairs of pictures that screens swap: tabs off and on, buttons to go and to claim
  [named('btn_tap_p_0[24]|btn_begonia_02|btn_db_01|an_44_1|btn_yz_02|_tab_(?:sel|click)'), face('tab', 2)],
  [named('btn_tap_p_0|btn_begonia_0|btn_db_0|an_44_|btn_yz_0|_tab_(?:nor|nml)'), face('tab')],
  [named('btn_small_03|btn_system_05'), face('smallGold')],
  [named('btn_small_0|btn_system_0[34]'), face('smallGreen')],
  [named('btn_buy_0'), face('smallCoral')],
  // Items
  [named('djk_empty'), kitPiece('itemEmpty')],
  [
    named('djk_0?\\d|quality-box|img_quality_|iconbg_'),
    ({ number }) => skin(`item${Math.min(6, Math.max(1, number))}` as SkinName),
  ],
  [/(^|\/)item\/[^/]+$/, ({ name }) => item(name)],
  // Words
  ...wordsInPictures.map(([pattern, text, tint]): Rule => [pattern, () => word(text, tint)]),
  [named('^(?!.*btn).*(?:_title_|txt|fontui)'), ({ path: key }) => titlePlate(key)],
  // People
  [
    /mainLittlePeople\/.*-(?:idle|move)/,
    ({ path, number }) => {
      const [, seed = '', action = '', back] = /(\w+)-(idle|move)(_b)?_\d+$/.exec(path) ?? [];
      const person = walker(seed, action === 'move' ? number : 0);
      // They turn round to go left.
      return back ? art(72, 112, group(person.body, { x: 72, flip: true })) : person;
    },
  ],
  [/walker|_people_/i, ({ path: key, number }) => walker(key, number)],
  [named('window'), kitPiece('window')],
  [/setPaintingSmall|character|\/card\//i, ({ path: key }) => cardPortrait(key)],
  [/painting|partner_|role_i/i, ({ path: key }) => bust(key)],
  [/headFrame|avatarFrame/i, ({ number }) => headFrame(number)],
  [/personnel\/head|_head$|\/head\//i, ({ path: key }) => avatar(key)],
  [/\/(model|figure)\//i, ({ path: key }) => figure(lookOf(key, false), outfit(key))],
  [/(clothes?|clothing|garment)\//i, ({ path: key }) => garmentIcon(choose(garmentKinds, key), key)],
  // Places
  [/maincity_bg_\d/, ({ number }) => streetTile(number - 1)],
  [/mainshop_bg_\d|\/dt_\d|sczl_\d+$/, ({ number }) => tile(cityMap(), number)],
  [/mainhome_\d/, ({ number }) => tile(home(), number)],
  [/building_xml|boat/, () => boat()],
  [/_building_|\/building0*\d|map_house|house/i, (request) => shop(shopPictures[request.name] ?? shopFor(request))],
  [/industryBg/, (request) => shopInterior(shopFor(request))],
  // The bands beside the game on a screen of another shape
  [/^ui\/preLoad\/s/, () => strip(pageGround(), 0, 250)],
  [named('logo'), () => logo('花信商行')],
  // Servers: full, about to open, good, closed
  [
    named('dl_zt_0\\d'),
    ({ number }) => art(30, 30, circle(15, 15, 12, serverStates[number - 1] ?? '#b7a9a0', stroke('#ffffff', 3))),
  ],
  [named('bq_xin'), kitPiece('new')],
  [named('bq_jian'), kitPiece('star')],
  [/login|loading|yefu/i, () => login()],
  // Controls and surfaces
  [named('jgg_(?:87|17_2)'), kitPiece('plate')],
  [/chatBubble/i, ({ number }) => chatBubble(number)],
  [named('\\$bar$|slider'), kitPiece('scrollThumb')],
  [named('btn_sq02'), () => art(64, 80, group(skin('arrow').body, { x: 64, flip: true }))],
  [named('arrow|btn_sq0'), kitPiece('arrow')],
  [named('com_icon_stars_0\\d'), tierStar],
  [named('com_img_zk0\\d'), priceTag],
  [named('stars?[_v\\d]'), twin('star', 'starOff')],
  [named('tishi|redpoint|red_?dot|com_red|main_hd_0|imgRed'), kitPiece('dot')],
  [named('point_|spot|slide_'), twin('dot', 'radio')],
  [named('lock|suo_'), kitPiece('lock')],
  [named('close|guanbi'), kitPiece('close')],
  [named('back$|return|fanhui'), kitPiece('back')],
  [named('check|gou_'), kitPiece('tick')],
  [named('btn_tab|btn_tap|_tab_'), tabFor],
  [named('btn_circular'), ({ path: key }) => token(iconFor(key), choose(tints, key))],
  [named('btn|an_\\d'), buttonFor(false)],
  [named('list_?bg|scale9|_pz_'), kitPiece('card')],
  [named('jd_\\d|progress'), twin('barGold', 'barTrack')],
  [named('_xian_|_line'), kitPiece('divider')],
  [/^(effect|res\/atlas\/effect)/, ({ path: key }) => sparkle(choose(tints, key))],
  [/mainItem|\/main\/|system\/icon|icon/i, ({ path: key }) => iconArt(iconFor(key))],
];

const dimmed = /_(nor|nml|gr[ae]y|off|lower)\d*$|_\d+_1$/i;

/**
 * The picture for any path of the game: exact for the kit (`ui/kit/<skin>`, `ui/kit/icon/<icon>`), otherwise something
 * that suits the folder and name, always the same for the same path. Never blank.
 */
export function pictureOf(file: string, size?: Size): Art {
  const key = file
    .replace(/[?#].*$/, '')
    .replace(/\.\w+$/, '')
    .replace(/^\/+/, '');
  const name = key.slice(key.lastIndexOf('/') + 1);
  const request: Request = {
    path: key,
    name,
    number: Number(/(\d+)\D*$/.exec(name)?.[1] ?? 0),
    dim: dimmed.test(name),
    size,
  };
  const rule = rules.find(([pattern]) => pattern.test(key));
  if (rule) return rule[1](request);
  // Photos and anything in a background folder fill the screen; the rest becomes a small token.
  if (/\.jpe?g$/i.test(file) || /(^|\/)bg(\/|_)|_bg_?\d*$/i.test(key)) return choose(backgrounds, key)();
  return token(iconFor(key), choose(tints, key));
}

/** The same as SVG text. */
export function draw(file: string, size?: Size): string {
  const piece = pictureOf(file, size);
  return toSvg(piece, size ?? piece, piece.height >= 1000 ? 'cover' : 'contain');
}
