import { iconArt } from './icons';
import { blossom } from './ornaments';
import { eyeColours, markings, type PetFace, petFaces } from './pets/faces';
import { furColours } from './pets/furColours';
import { body, head, species } from './pets/species';
import { type Wear, wear } from './pets/wear';
import { shopStyles } from './scenes/rooms';
import { shopNames } from './shops';
import { brass, coinFace, shadedCircle, shadedEllipse, shadedLine, shadedPath } from './solids';
import { type Art, art, darker, drawEach, ellipse, group, lighter, line, path, stroke } from './svg';

interface Cat {
  readonly coat: keyof typeof furColours;
  readonly marking: keyof typeof markings;
  readonly face: PetFace;
  readonly eyes: keyof typeof eyeColours;
  readonly worn: Wear;
}

/** Cat of each shop, in the order of the shops' numbers. */
const cats: readonly Cat[] = [
  { coat: 'snow', marking: 'patch', face: petFaces.lashed, eyes: 'sky', worn: wear.bow },
  { coat: 'lilac', marking: 'blaze', face: petFaces.lashed, eyes: 'violet', worn: wear.pearls },
  { coat: 'mint', marking: 'plain', face: petFaces.happy, eyes: 'jade', worn: wear.scarf },
  { coat: 'smoke', marking: 'masked', face: petFaces.bright, eyes: 'amber', worn: wear.cape },
  { coat: 'honey', marking: 'striped', face: petFaces.happy, eyes: 'hazel', worn: wear.bow },
  { coat: 'rose', marking: 'blaze', face: petFaces.bright, eyes: 'jade', worn: wear.posy },
  { coat: 'midnight', marking: 'blaze', face: petFaces.winking, eyes: 'amber', worn: wear.scarf },
  { coat: 'ginger', marking: 'striped', face: petFaces.bright, eyes: 'jade', worn: wear.pouch },
];

/** Main colour of a shop, by its number. */
export const shopTint = (shop: number): string => shopStyles[shopNames[shop - 1] ?? 'boutique'][0];

/** Cushion of a shop's lucky cat. Shown empty until the player buys the cat. */
const cushion = (tint: string): string =>
  ellipse(0, 112, 104, 16, '#4a274030') +
  shadedPath('M-88 84Q0 70 88 84Q104 100 88 112Q0 124 -88 112Q-104 100 -88 84Z', tint, 40) +
  path('M-74 88Q0 76 74 88Q80 94 74 98Q0 108 -74 98Q-80 94 -74 88Z', lighter(tint, 0.45)) +
  drawEach([-84, 84], (x) => blossom(x, 98, 14, '#fff1ee', '#ffc34d'));

/** Lucky cat of a shop, 260 x 300: it waves, with a coin at its feet. */
export function luckyCat(shop: number): Art {
  const { coat: name, marking, face, eyes, worn } = cats[shop - 1] ?? cats[0]!;
  const coat = furColours[name];
  const tint = shopTint(shop);
  const paw =
    shadedLine('M30 62Q62 58 63 14', coat.fur, 19) +
    shadedEllipse(63, 3, 14, 15, lighter(coat.fur, 0.2)) +
    shadedEllipse(63, 8, 5.6, 4.4, '#f7a0ae') +
    drawEach([-8, 0, 8], (x) => ellipse(63 + x, -3 - (x ? 0 : 2), 2.4, 2.8, '#f7a0ae'));
  const coin = coinFace(-34, 76, 21, brass, blossom(-34, 76, 11, '#fff3c8', '#e08a2c'));
  return art(
    260,
    300,
    group(
      cushion(tint) +
        group(
          species.cat.tail(coat) +
            body(coat, species.cat) +
            (worn.neck?.(tint) ?? wear.bell.neck(tint)) +
            species.cat.ears(coat) +
            head(coat, species.cat, markings[marking](coat), face(eyeColours[eyes])) +
            (worn.crown?.(tint) ?? '') +
            coin +
            paw,
          { scale: 1.14 },
        ),
      { x: 130, y: 142, scale: 1.2 },
    ),
  );
}

/** Cushion with a paw sign, shown until the player buys the shop's cat. */
export const emptyCatCushion = (shop: number): Art =>
  art(
    260,
    300,
    group(
      cushion(shopTint(shop)) +
        line('M0 84V30', darker('#c98a5a', 0.3), 12) +
        line('M0 84V30', '#c98a5a', 7) +
        shadedPath('M-62 -44H62Q70 -44 70 -36V34Q70 42 62 42H-62Q-70 42 -70 34V-36Q-70 -44 -62 -44Z', '#e9b988', 50) +
        path('M-56 -34H56V32H-56Z', '#fff6e4', stroke('#d99a62', 3)) +
        group(iconArt('paw', '#f47a78').body, { x: -31, y: -32, scale: 0.62 }),
      { x: 130, y: 142, scale: 1.2 },
    ),
  );

/** Bell that the lucky cat drops in the shop. Large and round, because players have to tap it. */
export const catBell = (): Art =>
  art(
    88,
    88,
    ellipse(44, 78, 28, 6, '#4a274038') +
      shadedLine('M34 20Q44 4 54 20', '#e2606a', 5) +
      shadedCircle(44, 46, 27, brass) +
      line('M19 46Q44 56 69 46', darker(brass, 0.4), 3.4) +
      line('M44 56V71', darker(brass, 0.55), 4) +
      shadedCircle(44, 56, 5, '#b9601c') +
      line('M28 34Q32 26 41 24', '#ffffffd8', 5),
  );

/** Thought bubble with a paw, shown over `emptyCatCushion` while the cat is for sale. */
export const pawBubble = (): Art =>
  art(
    84,
    84,
    shadedPath('M42 6C66 6 78 20 78 36C78 54 64 64 50 65L42 78L34 65C20 64 6 54 6 36C6 20 18 6 42 6Z', '#fff6ec', 60) +
      group(iconArt('paw', '#f47a78').body, { x: 18, y: 12, scale: 0.48 }),
  );
