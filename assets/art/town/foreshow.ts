import { known } from '../cast';
import { type Dye, dyes } from '../dyes';
import { type IconName, iconArt, iconNames } from '../icons';
import { blossom, rays } from '../ornaments';
import { bust } from '../people';
import { cloud, hills, skyline, tree } from '../scenes/nature';
import { type ShopName, shop, shopNames } from '../shops';
import { type Art, art, circle, clip, each, ellipse, group, hash, lighter, path, radial, rect, vertical } from '../svg';
import { building, buildingNames } from './buildings';

const WIDTH = 592;
const HEIGHT = 420;
/** Nothing that matters stands higher. */
const TOP = 36;
const GROUND = 330;

const sunshine = (tint: string): string =>
  circle(WIDTH / 2, 190, 300, radial(lighter(tint, 0.8), `${lighter(tint, 0.5)}00`)) +
  rays(14, 34, 420, vertical('#ffffff00', '#ffffff50'), { x: WIDTH / 2, y: 190 });

const country =
  hills(WIDTH + 170, 300, 120, '#b9dccb', 'foreshow') +
  group(skyline(WIDTH, 300, '#e9c9d4', 'foreshow'), { opacity: 0.7 }) +
  path(`M0 290Q${WIDTH / 2} 250 ${WIDTH} 290V${HEIGHT}H0Z`, vertical('#b4dfa4', '#8fcb8c')) +
  ellipse(WIDTH / 2, GROUND + 16, 230, 34, '#fdebd4') +
  each([64, 528], (x, i) => tree(x, 322, 1.2, i ? '#86c58a' : '#9ad19a', '#f9b3c2')) +
  cloud(120, 70, 0.8) +
  cloud(470, 96, 0.9);

const house = ({ body }: Art): string => group(body, { x: WIDTH / 2 - 144, y: GROUND + 14 - 340, scale: 0.8 });

/** What will open: a house of the city, a shop, a partner, or simply the thing that stands for it. */
export function foreshow(name: string): Art {
  const all: readonly Dye[] = Object.values(dyes);
  const { main } = all[hash(name) % all.length]!;
  const scene = (): string => {
    if (buildingNames.includes(name)) return country + house(building(name));
    if (shopNames.includes(name as ShopName)) return country + house(shop(name as ShopName));
    if (known(name)) {
      const person = bust(name);
      const scale = (HEIGHT * 1.25) / person.height;
      return sunshine(main) + group(person.body, { x: (WIDTH - person.width * scale) / 2, y: 16, scale });
    }
    const icon = iconNames.includes(name as IconName) ? (name as IconName) : 'gift';
    return (
      sunshine(main) +
      ellipse(WIDTH / 2, 326, 150, 18, '#4a274030') +
      group(iconArt(icon).body, { x: WIDTH / 2 - 140, y: 46, scale: 2.8 }) +
      each([80, 150, 470, 520], (x, i) => blossom(x, 90 + ((i * 137) % 210), 18 + (i % 2) * 8, '#ffffffd0', '#ffe9a8'))
    );
  };
  const frame = rect(0, 0, WIDTH, HEIGHT, 22, '#000');
  const sky = buildingNames.includes(name) || shopNames.includes(name as ShopName) ? '#8fd0f0' : main;
  return art(
    WIDTH,
    HEIGHT,
    clip(frame, rect(0, 0, WIDTH, HEIGHT, 0, vertical(lighter(sky, 0.2), lighter(sky, 0.6)))) +
      clip(frame, group(scene(), { y: TOP })),
  );
}
