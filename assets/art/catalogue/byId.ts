import { backdrop } from '../backdrops';
import { dressingRoom, suitBackdrop } from '../backdrops/dressing';
import { storyBackdrop, storyPlaces, storyTimes } from '../backdrops/story';
import { beast } from '../beasts';
import { chatFace } from '../chatFaces';
import { emblem, skill } from '../emblems';
import type { Family, Look } from '../family';
import { lookIn } from '../looks';
import { merchant } from '../merchant';
import { chatBubble, headFrame } from '../personal';
import { pet } from '../pets';
import { banner, poster } from '../posters';
import { prank } from '../pranks';
import { cardGround, cardRim, nameGround, starsGround } from '../qualities';
import { rankMedal, vipBadge } from '../ranks';
import { skyBeast } from '../signs';
import { hash } from '../svg';
import { title } from '../titles';
import { vehicle } from '../vehicles';
import { banners, posters } from './posters';
import type { Rule } from './request';

/** Numbers count as they are; other names get a hash. */
const numberOf = (name: string): number => (/^\d+$/.test(name) ? Number(name) : hash(name));

const nameIn = (path: string): string => path.replace(/^.*(?:\/|img_title_)/, '');

/**
 * Draws the picture with this number from a family. Its parts may be fixed by the `look` of a table row, such as
 * `"look": { "dye": "plum" }`, or by a list of looks.
 */
const of =
  (family: Family, ...lists: readonly (string | Readonly<Record<string, Look>>)[]): Rule[1] =>
  ({ path }) => {
    const name = nameIn(path);
    const looks = lists.map((list) => (typeof list === 'string' ? lookIn(list, name) : list[name]));
    return family(numberOf(name), looks.find(Boolean));
  };

/** Tables whose rows can fix the parts of a skill icon. */
const skillTables = ['SkillConfigRef', 'BuildingMoneySkillRef', 'GuildSkillRef', 'FiveGodsSkillRef'];

/** Pictures by id: each number has its own. */
export const idRules: readonly Rule[] = [
  [/^icon\/vehicle\//, of(vehicle, 'VehicleRef')],
  [/^icon\/pet\//, of(pet, 'PetRef')],
  [/^icon\/guild\//, of(emblem)],
  [/^icon\/(?:skill|investment)\//, of(skill, ...skillTables)],
  [/^icon\/playerTitle\//, of(title, 'DesignationRef')],
  [/^icon\/zodiac\//, of(skyBeast)],
  [/^icon\/starMap\/\d+$/, ({ number }) => beast(number)],
  [/^ui\/chat\/chatFace\//, of(chatFace)],
  [/^bg\/(?:rank|banner)\//, of(banner, banners)],
  [/^bg\/poster\/merchant$/, merchant],
  [/^bg\/poster\//, of(poster, posters)],
  [/^bg\/dress\/600001$/, dressingRoom],
  [/^bg\/dress\/\d{3}$/, ({ number }) => suitBackdrop(number)],
  [new RegExp(`^bg/(?:${storyPlaces.join('|')})-(?:${storyTimes.join('|')})$`), ({ name }) => storyBackdrop(name)],
  [/^bg\/(?!shyy$)(?:dress\/)?[^/]+$/, of(backdrop)],
  // Levels and qualities: few numbers, each with a fixed meaning
  [/^icon\/prank\//, ({ name }) => prank(name)],
  [/^icon\/headFrame\//, ({ number }) => headFrame(number)],
  [/^icon\/chatBubble\//, ({ number }) => chatBubble(number)],
  [/^icon\/vip\//, ({ number }) => vipBadge(number)],
  [/^ui\/rank\/(?:img_(?:rank|medal|place)|phb_pm)_/, ({ number }) => rankMedal(number)],
  [/^icon\/quality\/(?:card|global|frame_back)_bg_/, ({ number }) => cardGround(number)],
  [/^icon\/quality\/frame_front_bg_/, ({ number }) => cardRim(number)],
  [/^icon\/quality\/card_star_bg_/, ({ number }) => starsGround(number)],
  [/^icon\/quality\//, ({ number }) => nameGround(number)],
];
