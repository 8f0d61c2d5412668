import { known } from '../cast';
import { type IconName, iconArt, iconNames } from '../icons';
import { cardPortrait } from '../people';
import { pet } from '../pets';
import { shown, standing, thing } from '../posters';
import { before, places } from '../scenery';
import { burst } from '../scenes/banquet';
import { cloud, hills, skyline, tree } from '../scenes/nature';
import { type ShopName, shop, shopNames } from '../shops';
import { slab } from '../solids';
import { type Art, art, clip, each, ellipse, group, line, path, rect, stroke, vertical } from '../svg';
import { building, buildingNames } from './buildings';

const WIDTH = 592;
const HEIGHT = 420;
const GROUND = 366;

const country =
  hills(WIDTH + 170, 336, 120, '#b9dccb', 'foreshow') +
  group(skyline(WIDTH, 336, '#e9c9d4', 'foreshow'), { opacity: 0.7 }) +
  path(`M0 326Q${WIDTH / 2} 286 ${WIDTH} 326V${HEIGHT}H0Z`, vertical('#b4dfa4', '#8fcb8c')) +
  ellipse(WIDTH / 2, GROUND + 16, 230, 34, '#fdebd4') +
  each([64, 528], (x, i) => tree(x, 358, 1.2, i ? '#86c58a' : '#9ad19a', '#f9b3c2')) +
  cloud(120, 106, 0.8) +
  cloud(470, 132, 0.9);

const house = ({ body }: Art): Art => {
  const frame = rect(0, 0, WIDTH, HEIGHT, 22, '#000');
  return art(
    WIDTH,
    HEIGHT,
    clip(frame, rect(0, 0, WIDTH, HEIGHT, 0, vertical('#a5d8f0', '#d2ebf5'))) +
      clip(frame, country + group(body, { x: WIDTH / 2 - 144, y: GROUND + 14 - 340, scale: 0.8 })),
  );
};

/** Somebody at home in it, where it happens, and what she shows. */
interface Scene {
  readonly person: string;
  readonly place: keyof typeof places;
  readonly props: string;
}

/** The place of what she shows, beside her. */
const [SIDE, FOOT] = [418, 392];

const dressOn = (x: number, tint: string): string =>
  thing('hanger', x, 96, 0.9) + group(group(iconArt('dress', tint).body, { x: -50, y: 0 }), { x, y: 104, scale: 2 });

const scenes: Readonly<Record<string, Scene>> = {
  task: {
    person: 'friend',
    place: 'street',
    props: shown('task', SIDE, FOOT, 2.9) + shown('gift', 538, 402, 1.2),
  },
  story: {
    person: 'poet',
    place: 'lanterns',
    props: shown('story', SIDE, FOOT, 2.6),
  },
  crown: {
    person: 'owner',
    place: 'ballroom',
    props:
      slab(318, 330, 200, 120, 16, '#d9576a') + slab(304, 306, 228, 40, 20, '#f2726f') + shown('crown', SIDE, 318, 2.3),
  },
  friend: { person: 'friend', place: 'garden', props: group(standing('105'), { x: 420, y: 176, scale: 1.15 }) },
  firework: {
    person: 'child',
    place: 'night',
    props: burst(404, 150, 104, '#ffd98c') + burst(530, 262, 62, '#ff8f7a') + burst(524, 60, 46, '#f9a5d2'),
  },
  scissors: { person: 'tailor', place: 'study', props: shown('dress', SIDE, FOOT, 3) + shown('spool', 536, 402, 1.2) },
  star: { person: '110', place: 'night', props: shown('telescope', SIDE, FOOT, 2.8) + thing('star', 520, 90, 1.1, 12) },
  rank: { person: 'teahouse', place: 'stage', props: shown('rank', SIDE, FOOT, 3) },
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
    props: thing('music', 410, 170, 2.2, -6) + thing('music', 520, 270, 1.2, 10),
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
    props: shown('sprout', 396, FOOT, 2.2) + shown('fruit', 520, 402, 1.5),
  },
  shield: { person: 'guard', place: 'temple', props: shown('guild', SIDE, FOOT, 3) + shown('duel', 526, 402, 1.3) },
  megaphone: {
    person: 'herald',
    place: 'market',
    props:
      rect(312, 40, 224, 300, 14, '#fff6e8', stroke('#c98433', 10)) +
      group(cardPortrait('owner').body, { x: 320, y: 48, scale: 0.94 }),
  },
};

/** What will open: a house of the city, a shop, a partner, or somebody who shows what can be done. */
export function foreshow(name: string): Art {
  if (buildingNames.includes(name)) return house(building(name));
  if (shopNames.includes(name as ShopName)) return house(shop(name as ShopName));
  const icon = iconNames.includes(name as IconName) ? (name as IconName) : 'gift';
  const { person, place, props }: Scene =
    scenes[name] ??
    (known(name)
      ? { person: name, place: 'market', props: shown('contract', SIDE, FOOT, 2.4) }
      : { person: 'friend', place: 'street', props: shown(icon, SIDE, FOOT, 2.8) });
  return before(places[place], { width: WIDTH, height: HEIGHT, scale: 0.79, ground: GROUND }, [
    group(standing(person), { x: 176, y: 166, scale: 1.2 }),
    props,
  ]);
}
