import { sleepingCat } from '../cat';
import { garmentIcon } from '../clothes/icons';
import { garmentKinds } from '../clothes/pieces';
import { pointingHand } from '../hand';
import { type IconName, iconArt, iconNames } from '../icons';
import { skin } from '../kit';
import { land } from '../lands';
import { avatar, bust, cardPortrait, fullFigure, pagePortrait, peekingPerson, roundAvatar } from '../people';
import { cityMap } from '../scenes/cityMap';
import { lampGlow } from '../scenes/festive';
import { festiveBackground, pageBackground, portraitBackground } from '../scenes/grounds';
import { login, loginHeroine } from '../scenes/login';
import { petal } from '../scenes/nature';
import { homeFurnitureButton } from '../scenes/residence';
import { streetRoofs } from '../scenes/roofs';
import { shopInterior } from '../scenes/rooms';
import { arrivingBoat, streetBridge, streetSunlight } from '../scenes/street';
import { type ShopName, shop, shopNames } from '../shops';
import { nightPageBackdrop } from '../sky';
import { type Art, art, scaledArt } from '../svg';
import { type SkinName, skins } from '../tokens';
import { walker } from '../walkers';
import { wheelPictures } from '../wheelPictures';
import type { PictureRule } from './request';

const scenes: Record<string, () => Art> = {
  login,
  heroine: loginHeroine,
  pointingHand,
  lampGlow,
  cityMap,
  arrival: arrivingBoat,
  streetBridge,
  sunlight: streetSunlight,
  petalPink: () => petal('#ffc3cb'),
  petalRose: () => petal('#f9a5b2'),
  roofs: streetRoofs,
  portrait: portraitBackground,
  page: pageBackground,
  pageCoral: pageBackground,
  pageViolet: () => pageBackground('#c9b4ee'),
  pageBlue: () => pageBackground('#a9d8e8'),
  pageGold: () => pageBackground('#f7cf9a'),
  pageGreen: () => pageBackground('#b4dcb0'),
  pageNight: nightPageBackdrop,
  festiveCoral: () => festiveBackground('#f58d84'),
  festiveViolet: () => festiveBackground('#9a7fdc'),
  festiveGold: () => festiveBackground('#f5ae55'),
  festiveGreen: () => festiveBackground('#74c48a'),
  festiveBlue: () => festiveBackground('#6cb2e6'),
  festiveRed: () => festiveBackground('#ea6660'),
};

/** Character shown for each avatar id: the default look of players (`tang42845`), or a partner's id (`101`). */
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

/** Converts an avatar id to the character's id or name. Returns any other text unchanged. */
export const personOfAvatar = (head: string): string => heads[head] ?? head;

/** Picture of a person who walks. The number selects the step: "postman-2" is the third. */
const walkerOf = (name: string): Art => walker(name.replace(/-\d$/, ''), Number(/-(\d)$/.exec(name)?.[1] ?? 0));

/** Pictures of people and clothes. Any name works as a seed: `ui/kit/avatar/<seed>.png`. */
const bySeed: Record<string, (seed: string) => Art> = {
  avatar: (name) => avatar(name),
  bookPage: (name) => pagePortrait(name),
  head: (name) => roundAvatar(personOfAvatar(name)),
  card: (name) => cardPortrait(name),
  bust: (name) => bust(name),
  peek: (name) => peekingPerson(name),
  figure: (name) => fullFigure(name),
  walker: walkerOf,
  nearWalker: (name) => scaledArt(3, walkerOf(name)),
  garment: (name) => garmentIcon(garmentKinds.find((kind) => name.startsWith(kind)) ?? 'dress', name),
};

const oneOf = (names: readonly string[]): string => `(?:${names.join('|')})$`;
const kit = (path: string): RegExp => new RegExp(`^ui/kit/${path}`);

/** Rules for pictures below `ui/kit`, which all features share. Layouts refer to these pictures by path. */
export const kitPictureRules: readonly PictureRule[] = [
  [kit(oneOf(Object.keys(skins))), ({ name, size }) => skin(name as SkinName, size)],
  // The intro animation loads its two icons from `film`, so that it doesn't wait for the atlas of all icons.
  [kit(`(?:icon|film)/${oneOf(iconNames)}`), ({ name }) => iconArt(name as IconName)],
  [kit(`scene/${oneOf(Object.keys(scenes))}`), ({ name }) => scenes[name]!()],
  [kit(`shop/${oneOf(shopNames)}`), ({ name }) => shop(name as ShopName)],
  [kit(`interior/${oneOf(shopNames)}`), ({ name }) => shopInterior(name as ShopName)],
  [kit(`board/${oneOf(Object.keys(wheelPictures))}`), ({ name }) => wheelPictures[name]!()],
  [kit('homeDoor/'), ({ name }) => homeFurnitureButton(name)],
  [kit('land/'), ({ number }) => land(number)],
  [kit('cat/'), () => art(240, 170, sleepingCat())],
  [kit(`(?:${Object.keys(bySeed).join('|')})/[^/]+$`), ({ path, name }) => bySeed[path.split('/')[2]!]!(name)],
  [kit('icon/main_icon_Recharge_'), () => iconArt('diamond')],
  // Placeholder for pictures that failed to load.
  [kit('missing$'), ({ size }) => skin('card', size)],
];
