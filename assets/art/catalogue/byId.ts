import { backdrop } from '../backdrops';
import { dressingRoom, suitBackdrop } from '../backdrops/dressing';
import { storyBackdrop, storyPlaces, storyTimes } from '../backdrops/story';
import { starMapBeast } from '../beasts';
import { chatFace } from '../chatFaces';
import { guildEmblem, skill } from '../emblems';
import type { FixedParts, PictureFamily } from '../family';
import { findFixedParts } from '../looks';
import { merchantPoster } from '../merchantPoster';
import { avatarFrameArt, chatBubble } from '../personal';
import { petPoster } from '../petPoster';
import { pet } from '../pets';
import { banner, poster } from '../posters';
import { prankPicture } from '../pranks';
import { cardBackground, cardRim, nameBackground, starsBackground } from '../qualities';
import { rankMedal, vipBadge } from '../ranks';
import { zodiacBeast } from '../signs';
import { hash } from '../svg';
import { title } from '../titles';
import { vehicle } from '../vehicles';
import { bannerLooks, posterLooks } from './posters';
import type { PictureRule } from './request';

/** Converts the name of a picture to a number: digits are parsed, other names are hashed. */
const numberOf = (name: string): number => (/^\d+$/.test(name) ? Number(name) : hash(name));

const nameIn = (path: string): string => path.replace(/^.*(?:\/|img_title_)/, '');

/**
 * Creates a drawing function for pictures that differ by the id in their path. `lists` may prescribe the look for some
 * ids: as an object, or as the name of a design table with the column `look`.
 */
const familyPicture =
  (family: PictureFamily, ...lists: readonly (string | Readonly<Record<string, FixedParts>>)[]): PictureRule[1] =>
  ({ path }) => {
    const name = nameIn(path);
    const looks = lists.map((list) => (typeof list === 'string' ? findFixedParts(list, name) : list[name]));
    return family(numberOf(name), looks.find(Boolean));
  };

/** Design tables that may specify the colours and motif of a skill's icon, in the column `look`. */
const skillTables = ['SkillConfigRef', 'BuildingMoneySkillRef', 'GuildSkillRef', 'FiveGodsSkillRef'];

/** Pictures whose path contains an id, such as vehicles and titles. Each id has its own picture. */
export const idPictureRules: readonly PictureRule[] = [
  [/^icon\/vehicle\//, familyPicture(vehicle, 'VehicleRef')],
  [/^icon\/pet\//, familyPicture(pet, 'PetRef')],
  [/^icon\/guild\//, familyPicture(guildEmblem)],
  [/^icon\/(?:skill|investment)\//, familyPicture(skill, ...skillTables)],
  [/^icon\/playerTitle\//, familyPicture(title, 'DesignationRef')],
  [/^icon\/zodiac\//, familyPicture(zodiacBeast)],
  [/^icon\/starMap\/\d+$/, ({ number }) => starMapBeast(number)],
  [/^ui\/chat\/chatFace\//, familyPicture(chatFace)],
  [/^bg\/(?:rank|banner)\//, familyPicture(banner, bannerLooks)],
  [/^bg\/poster\/merchant$/, merchantPoster],
  [/^bg\/poster\/pets$/, petPoster],
  [/^bg\/poster\//, familyPicture(poster, posterLooks)],
  [/^bg\/dress\/600001$/, dressingRoom],
  [/^bg\/dress\/\d{3}$/, ({ number }) => suitBackdrop(number)],
  [new RegExp(`^bg/(?:${storyPlaces.join('|')})-(?:${storyTimes.join('|')})$`), ({ name }) => storyBackdrop(name)],
  [/^bg\/(?!shyy$)(?:dress\/)?[^/]+$/, familyPicture(backdrop)],
  // Pictures with a fixed design for each file name, such as VIP badges and rank medals
  [/^icon\/prank\//, ({ name }) => prankPicture(name)],
  [/^icon\/headFrame\//, ({ number }) => avatarFrameArt(number)],
  [/^icon\/chatBubble\//, ({ number }) => chatBubble(number)],
  [/^icon\/vip\//, ({ number }) => vipBadge(number)],
  [/^ui\/rank\/(?:img_(?:rank|medal|place)|phb_pm)_/, ({ number }) => rankMedal(number)],
  [/^icon\/quality\/(?:card|global|frame_back)_bg_/, ({ number }) => cardBackground(number)],
  [/^icon\/quality\/frame_front_bg_/, ({ number }) => cardRim(number)],
  [/^icon\/quality\/card_star_bg_/, ({ number }) => starsBackground(number)],
  [/^icon\/quality\//, ({ number }) => nameBackground(number)],
];
