import { boards } from '../boards';
import { sleepingCat } from '../cat';
import { garmentIcon } from '../clothes/icons';
import { garmentKinds } from '../clothes/pieces';
import { pointingHand } from '../hand';
import { type IconName, iconArt, iconNames } from '../icons';
import { skin } from '../kit';
import { land } from '../lands';
import { avatar, bust, cardPortrait, fullFigure, pagePortrait, peeking, roundAvatar } from '../people';
import { cityMap } from '../scenes/cityMap';
import { lampGlow } from '../scenes/festive';
import { festiveGround, pageGround, portraitGround } from '../scenes/grounds';
import { heroine, login } from '../scenes/login';
import { petal } from '../scenes/nature';
import { homeDoor } from '../scenes/residence';
import { streetRoofs } from '../scenes/roofs';
import { home, shopInterior } from '../scenes/rooms';
import { arrival, boat, street, streetBridge, streetLayers, sunlight } from '../scenes/street';
import { type ShopName, shop, shopNames } from '../shops';
import { nightGround } from '../sky';
import { type Art, art, drawnAt } from '../svg';
import { type SkinName, skins } from '../tokens';
import { walker } from '../walkers';
import { tints, token } from './marks';
import { choose, type Rule } from './request';
import { iconFor } from './words';

const scenes: Record<string, () => Art> = {
  login,
  heroine,
  pointingHand,
  lampGlow,
  home,
  cityMap,
  street,
  streetSky: streetLayers.sky,
  streetTown: streetLayers.town,
  streetQuays: streetLayers.quays,
  boat,
  arrival,
  streetBridge,
  sunlight,
  petalPink: () => petal('#ffc3cb'),
  petalRose: () => petal('#f9a5b2'),
  roofs: streetRoofs,
  portrait: portraitGround,
  page: pageGround,
  pageViolet: () => pageGround('#c9b4ee'),
  pageBlue: () => pageGround('#a9d8e8'),
  pageGold: () => pageGround('#f7cf9a'),
  pageGreen: () => pageGround('#b4dcb0'),
  pageNight: nightGround,
  festiveCoral: () => festiveGround('#f58d84'),
  festiveViolet: () => festiveGround('#9a7fdc'),
  festiveGold: () => festiveGround('#f5ae55'),
  festiveGreen: () => festiveGround('#74c48a'),
  festiveBlue: () => festiveGround('#6cb2e6'),
  festiveRed: () => festiveGround('#ea6660'),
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
  111601: '116',
};

/** Who is shown by the head that a player chose. */
export const personOfHead = (head: string): string => heads[head] ?? head;

/** "postman-2": the third step of a walk. */
const walkerOf = (name: string): Art => walker(name.replace(/-\d$/, ''), Number(/-(\d)$/.exec(name)?.[1] ?? 0));

/** Pictures that a layout can ask for outright, as `ui/kit/<collection>/<name>.png`. People are named by any seed. */
const collections: Record<string, (name: string) => Art> = {
  icon: (name) => iconArt(iconNames.includes(name as IconName) ? (name as IconName) : iconFor(name)),
  scene: (name) => (scenes[name] ?? pageGround)(),
  shop: (name) => shop(shopNames.includes(name as ShopName) ? (name as ShopName) : choose(shopNames, name)),
  interior: (name) => shopInterior(shopNames.includes(name as ShopName) ? (name as ShopName) : choose(shopNames, name)),
  homeDoor: (name) => homeDoor(name),
  board: (name) => (boards[name] ?? boards.wheel!)(),
  avatar: (name) => avatar(name),
  bookPage: (name) => pagePortrait(name),
  land: (name) => land(Number(name)),
  head: (name) => roundAvatar(personOfHead(name)),
  card: (name) => cardPortrait(name),
  bust: (name) => bust(name),
  peek: (name) => peeking(name),
  cat: () => art(240, 170, sleepingCat()),
  figure: (name) => fullFigure(name),
  walker: walkerOf,
  nearWalker: (name) => drawnAt(3, walkerOf(name)),
  garment: (name) => garmentIcon(garmentKinds.find((kind) => name.startsWith(kind)) ?? 'dress', name),
};

/** The pictures that a layout asks for outright. */
export const kitRules: readonly Rule[] = [
  [
    /^ui\/kit\/\w+\/[^/]+$/,
    ({ path: key, name }) => {
      const drawer = collections[key.split('/')[2] ?? ''];
      return drawer ? drawer(name) : token(iconFor(name), choose(tints, key));
    },
  ],
  [/^ui\/kit\//, ({ name, size }) => (name in skins ? skin(name as SkinName, size) : skin('card', size))],
];
