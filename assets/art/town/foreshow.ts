/*
 * Makes a poster for a game feature from three things: a background, a person on the left and
 * props on the right. `foreshow` takes a hand-made scene if there is one for the name; otherwise
 * `createDefaultScene` works out what kind of thing the name stands for and builds a scene to
 * match. Both give the same `Scene` shape, so the final layout is written only once.
 */
import { findPerson } from '../cast';
import { type IconName, iconArt, iconNames } from '../icons';
import { cardPortrait } from '../people';
import { pet } from '../pets';
import { iconWithShadow, placedIcon, standingPerson } from '../posters';
import { backdropPicture, posterBackdrops } from '../scenery';
import { fireworkBurst } from '../scenes/banquet';
import { type ShopName, shop, shopNames } from '../shops';
import { shadedRect } from '../solids';
import { type Art, group, line, rect, stroke } from '../svg';
import { building, buildingNames } from './buildings';

/** Person in the preview picture of a building, by the building's name. */
const buildingHosts: Readonly<Record<string, string>> = {
  aa: 'banker',
  bb: 'porter',
  bt: 'clerk',
  emporium: '111',
  jsh: '113',
  kz: '106',
  lc: 'postman',
  rcsc: 'herald',
  sczl: 'cook',
  silkWay: '115',
  talkHall: 'scholar',
  wlcs: '107',
  workshop: 'mason',
  xys: 'child',
};

/** Preview picture of a game feature: a person in front of a background, with props beside them. */
interface Scene {
  /**
   * Passed to `standingPerson`. Some people go by a role such as 'poet', others by a number
   * written as a string.
   */
  readonly person: string;
  /**
   * Limited to the keys of `posterBackdrops`, so a misspelt background fails to compile.
   */
  readonly place: keyof typeof posterBackdrops;
  /**
   * Finished markup, already placed in the 592 x 420 picture; `foreshow` doesn't move it.
   */
  readonly props: string;
}

/** Position of the props, to the right of the person: `x` of their centre, `y` of the ground. */
const [SIDE, FOOT] = [418, 392];

/**
 * The inner group shifts the icon left by 50, half its width, so that doubling its size keeps it
 * centred under the hanger. For `x` 350 the dress spans about 250 to 450. Dresses hung closer than
 * 200 overlap, with the later one in front.
 */
const dressOn = (x: number, tint: string): string =>
  placedIcon('hanger', x, 96, 0.9) +
  group(group(iconArt('dress', tint).body, { x: -50, y: 0 }), { x, y: 104, scale: 2 });

/**
 * These scenes take precedence over a building, shop, person or icon of the same name. Their props
 * are strings, so all of them are drawn when the module loads, while default scenes are drawn on
 * request.
 */
const scenes: Readonly<Record<string, Scene>> = {
  task: {
    person: 'friend',
    place: 'street',
    props: iconWithShadow('task', SIDE, FOOT, 2.9) + iconWithShadow('gift', 538, 402, 1.2),
  },
  story: {
    person: 'poet',
    place: 'lanterns',
    props: iconWithShadow('story', SIDE, FOOT, 2.6),
  },
  crown: {
    person: 'owner',
    place: 'ballroom',
    props:
      shadedRect(318, 330, 200, 120, 16, '#d9576a') +
      shadedRect(304, 306, 228, 40, 20, '#f2726f') +
      iconWithShadow('crown', SIDE, 318, 2.3),
  },
  home: {
    person: 'owner',
    place: 'lake',
    props: iconWithShadow('home', SIDE, FOOT, 3) + iconWithShadow('key', 546, 402, 1.2),
  },
  friend: { person: 'friend', place: 'garden', props: group(standingPerson('105'), { x: 420, y: 176, scale: 1.15 }) },
  firework: {
    person: 'child',
    place: 'night',
    props:
      fireworkBurst(404, 150, 104, '#ffd98c') +
      fireworkBurst(530, 262, 62, '#ff8f7a') +
      fireworkBurst(524, 60, 46, '#f9a5d2'),
  },
  scissors: {
    person: 'tailor',
    place: 'study',
    props: iconWithShadow('dress', SIDE, FOOT, 3) + iconWithShadow('spool', 536, 402, 1.2),
  },
  star: {
    person: '110',
    place: 'night',
    props: iconWithShadow('telescope', SIDE, FOOT, 2.8) + placedIcon('star', 520, 90, 1.1, 12),
  },
  rank: { person: 'teahouse', place: 'stage', props: iconWithShadow('rank', SIDE, FOOT, 3) },
  paw: {
    person: 'gardener',
    place: 'orchard',
    props:
      group(pet(0, { kind: 'cat', coat: 'ginger', marking: 'striped', face: 'happy', wear: 'bell' }).body, {
        x: 290,
        y: 150,
        scale: 0.9,
      }) +
      group(pet(0, { kind: 'rabbit', coat: 'snow', face: 'bright', wear: 'bow' }).body, {
        x: 440,
        y: 236,
        scale: 0.62,
      }),
  },
  music: {
    person: '109',
    place: 'stage',
    props: placedIcon('music', 410, 170, 2.2, -6) + placedIcon('music', 520, 270, 1.2, 10),
  },
  hanger: {
    person: 'owner',
    place: 'ballroom',
    props:
      line('M300 74H592', '#c98433', 12) + dressOn(350, '#f58fae') + dressOn(460, '#62b6ea') + dressOn(560, '#f8b13c'),
  },
  sprout: {
    person: 'gardener',
    place: 'farm',
    props: iconWithShadow('sprout', 396, FOOT, 2.2) + iconWithShadow('fruit', 520, 402, 1.5),
  },
  shield: {
    person: 'guard',
    place: 'temple',
    props: iconWithShadow('guild', SIDE, FOOT, 3) + iconWithShadow('duel', 526, 402, 1.3),
  },
  megaphone: {
    person: 'herald',
    place: 'market',
    props:
      rect(312, 40, 224, 300, 14, '#fff6e8', stroke('#c98433', 10)) +
      group(cardPortrait('owner').body, { x: 320, y: 48, scale: 0.94 }),
  },
};

/**
 * Fits a 360 x 440 picture beside the person: at 0.84 it is about 302 x 370 and spans x 250 to
 * 552.
 */
const house = ({ body }: Art): string => group(body, { x: 250, y: 28, scale: 0.84 });

/** Preview of a game feature that isn't in `scenes`. `name` is a city building, a shop, a person or an icon. */
function createDefaultScene(name: string): Scene {
  // `as const` keeps the type of `place` as 'orchard'. As a plain string it wouldn't fit `Scene`.
  // A name without a host of its own gets 'friend'.
  const [person, place] = [buildingHosts[name] ?? 'friend', 'orchard'] as const;
  // The order of these checks matters when a name fits several kinds: building first, then shop,
  // person and icon. The check also keeps unknown names away from `building`, which would answer
  // with the wish tree.
  if (buildingNames.includes(name)) return { person, place, props: house(building(name)) };
  if (shopNames.includes(name as ShopName)) return { person, place, props: house(shop(name as ShopName)) };
  // Here the named person stands in the picture, in place of a host.
  if (findPerson(name)) return { person: name, place: 'market', props: iconWithShadow('contract', SIDE, FOOT, 2.4) };
  // Last resort: a name that matches nothing shows a gift, so every string leads to a scene.
  const icon = iconNames.includes(name as IconName) ? (name as IconName) : 'gift';
  return { person, place: 'street', props: iconWithShadow(icon, SIDE, FOOT, 2.8) };
}

/** Preview picture of a game feature that the player will unlock, 592 x 420. */
export function foreshow(name: string): Art {
  // The default scene is built only if the table has no entry, since `??` skips its right side
  // otherwise.
  const { person, place, props } = scenes[name] ?? createDefaultScene(name);
  // The person comes after the props in the list and is placed the same way in every scene. Props
  // that reach far to the left would meet the figure.
  return backdropPicture(posterBackdrops[place], { width: 592, height: 420, scale: 0.79, ground: 366 }, [
    props,
    group(standingPerson(person), { x: 176, y: 166, scale: 1.2 }),
  ]);
}
