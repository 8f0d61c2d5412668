import { business } from './icons/business';
import { contest } from './icons/contest';
import { garden } from './icons/garden';
import { money } from './icons/money';
import { notes } from './icons/notes';
import { places } from './icons/places';
import { rewards } from './icons/rewards';
import { sweets } from './icons/sweets';
import { wardrobe } from './icons/wardrobe';
import { weather } from './icons/weather';
import { type Art, art } from './svg';

const icons = {
  ...money,
  ...places,
  ...rewards,
  ...notes,
  ...business,
  ...wardrobe,
  ...sweets,
  ...garden,
  ...contest,
  ...weather,
};

export type IconName = keyof typeof icons;
export const iconNames = Object.keys(icons) as IconName[];

const signs: readonly IconName[] = [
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
];
/** Names of all icons that show objects, without those for places, people and buttons. */
export const thingIconNames = iconNames.filter((name) => !signs.includes(name));

/** Draws an icon, 100 x 100. `tint` replaces its usual colour. */
export const iconArt = (name: IconName, tint: string = icons[name].tint): Art => art(100, 100, icons[name].draw(tint));
