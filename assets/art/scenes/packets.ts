import { type IconName, iconArt } from '../icons';
import { blossom } from '../ornaments';
import { goldLeaf } from '../solids';
import {
  type Art,
  art,
  circle,
  clip,
  darker,
  drawEach,
  drawMany,
  group,
  lighter,
  path,
  rect,
  stroke,
  verticalGradient,
} from '../svg';

/** Colour and printed motif of a red packet. */
export interface PacketDesign {
  readonly colour: string;
  readonly motif: IconName;
}

/** Pale blossoms that fill the area below `y`. */
const pattern = (y: number): string =>
  drawMany(6, (row) =>
    drawMany(4, (column) => blossom(80 + column * 150 + (row % 2) * 70, y + row * 76, 20, '#ffffff20', '#ffffff20')),
  );

/** Colours of a gradient, from light to dark. */
type Shades = readonly [string, string];

/** Large red packet, 600 wide. The flap reaches down to y `side` at the edges. `low` bends it in the middle. */
const paper = (
  height: number,
  [light, deep]: Shades,
  inside: string,
  [side, low]: readonly [number, number],
  flap: Shades,
): string =>
  rect(14, 20, 580, height - 24, 40, '#4a274050') +
  rect(8, 8, 584, height - 24, 40, verticalGradient(light, deep), stroke(goldLeaf, 6)) +
  clip(
    rect(11, 11, 578, height - 30, 37, '#000'),
    inside + path(`M0 0H600V${side}Q300 ${low} 0 ${side}Z`, verticalGradient(...flap), stroke(goldLeaf, 6)),
  );

/** Sealed red packet, 600 x 800. The flap reaches down to y `side` at the edges. `low` bends it in the middle. */
export const redPacket = (flap: readonly [side: number, low: number]): string =>
  paper(800, ['#f4685f', '#d63d4c'], pattern(470), flap, ['#ff8a78', '#e8505a']);

const shadesOf = (colour: string): Shades => [lighter(colour, 0.16), darker(colour, 0.14)];
const motifs = (icon: IconName, y: number, left: number, right: number): string =>
  drawEach([left, right], (x) => group(iconArt(icon).body, { x, y, scale: 0.9 }));

/** Closed packet with a white sheet for text, 600 x 800. */
export const packetFront = ({ colour, motif }: PacketDesign): Art =>
  art(
    600,
    800,
    paper(800, shadesOf(colour), pattern(420), [300, 440], [lighter(colour, 0.36), colour]) +
      rect(64, 372, 472, 214, 30, verticalGradient('#fffdf6', '#ffeeda'), stroke(goldLeaf, 4)) +
      motifs(motif, 30, 36, 474),
  );

/** Opened red packet, 600 x 980, with room for a list of the players who got diamonds from it. */
export const openedPacket = ({ colour, motif }: PacketDesign): Art =>
  art(
    600,
    980,
    paper(980, shadesOf(colour), pattern(380), [330, 420], ['#fff3d6', '#ffd894']) + motifs(motif, 230, 40, 470),
  );

/** Round seal on a red packet, 110 x 110. Its icon shows who can open the packet: all players or a guild. */
export const packetSeal = (icon: IconName): Art =>
  art(
    110,
    110,
    circle(55, 58, 50, '#4a274040') +
      circle(55, 54, 50, verticalGradient('#fffbe6', '#ffd37a'), stroke('#b9742e', 3)) +
      circle(55, 54, 41, 'none', stroke('#fff6d0', 3)) +
      group(iconArt(icon).body, { x: 25, y: 24, scale: 0.6 }),
  );
