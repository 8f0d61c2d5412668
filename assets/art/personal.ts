import { starShape } from './kit';
import { blossom } from './ornaments';
import { type Art, art, circle, darker, group, lighter, line, path, rect, stroke, verticalGradient } from './svg';

/** Small ornament of an avatar frame or chat bubble, centred at `x`, `y`. */
type Mark = (x: number, y: number, size: number) => string;

const flower =
  (petal: string, heart = '#ffe9a8'): Mark =>
  (x, y, size) =>
    blossom(x, y, size, petal, heart);
const star: Mark = (x, y, size) =>
  path(starShape(x, y, size), verticalGradient('#fff6c0', '#ffb62e'), stroke('#d98a2a', 2));
const spark: Mark = (x, y, size) =>
  path(
    `M${x} ${y - size}Q${x + 2} ${y - 2} ${x + size} ${y}Q${x + 2} ${y + 2} ${x} ${y + size}Q${x - 2} ${y + 2} ${x - size} ${y}Q${x - 2} ${y - 2} ${x} ${y - size}Z`,
    '#fffdf0',
    stroke('#b79df0', 1.5),
  );
const leaf: Mark = (x, y, size) =>
  group(
    path(`M0 ${-size}Q${size} ${-size * 0.2} 0 ${size}Q${-size} ${-size * 0.2} 0 ${-size}Z`, '#8fd4a0') +
      line(`M0 ${-size * 0.6}V${size * 0.8}`, '#4c9d6a', 1.5),
    { x, y, turn: x < 66 ? -38 : 38 },
  );
const pearl: Mark = (x, y, size) =>
  circle(x, y, size * 0.62, verticalGradient('#ffffff', '#d5e6f6'), stroke('#8db4d8', 1.5));

interface Style {
  readonly tint: string;
  readonly mark: Mark;
}

const styles: readonly Style[] = [
  { tint: '#c98f5c', mark: leaf },
  { tint: '#f79bb4', mark: flower('#ffd3dc') },
  { tint: '#f5b03e', mark: star },
  { tint: '#a98be6', mark: spark },
  { tint: '#5cc48c', mark: flower('#fffdf6') },
  { tint: '#62b6ea', mark: pearl },
  { tint: '#f47a78', mark: flower('#ffb0a4', '#fff0a0') },
  { tint: '#8f7bd6', mark: star },
];

/** Style of the avatar frame and chat bubble for the leader of the wealth ranking. Their ids are above a million. */
const spokesmanStyle: Style = { tint: '#f7ab2c', mark: flower('#ff9f9a', '#fff0a0') };
const FIRST_OF_OFFICE = 1_000_000;

/** Chat bubble of the lifelong privilege, named after wisteria. */
const WISTERIA_BUBBLE = 131604;
const wisteriaStyle: Style = { tint: '#8f7bd6', mark: flower('#b9a2f2') };

function styleOf(number: number): Style {
  if (number > FIRST_OF_OFFICE) return spokesmanStyle;
  if (number === WISTERIA_BUBBLE) return wisteriaStyle;
  return styles[(number + styles.length - 1) % styles.length]!;
}

const FRAME = 132;

/** Avatar frame: a ring with ornaments at the top and below the chin. */
export function avatarFrameArt(number: number): Art {
  const { tint, mark } = styleOf(number);
  const c = FRAME / 2;
  const ring = (r: number, width: number, dye: string): string => circle(c, c, r, 'none', stroke(dye, width));
  const around = [-46, -23, 0, 23, 46].map((turn) => {
    const angle = ((90 + turn) * Math.PI) / 180;
    return mark(c + Math.cos(angle) * (c - 12), c + Math.sin(angle) * (c - 12), 13 - Math.abs(turn) / 8);
  });
  return art(
    FRAME,
    FRAME,
    ring(c - 9, 13, darker(tint, 0.4)) +
      ring(c - 10, 10, verticalGradient(lighter(tint, 0.65), tint)) +
      ring(c - 10, 2, '#fffbe8b0') +
      around.join('') +
      mark(c, 12, 11),
  );
}

/** SVG path of a chat bubble, 140 x 110. Views stretch the middle, so draw ornaments only in the corners. */
export const chatBubbleShape =
  'M42 4H112Q136 4 136 28V82Q136 106 112 106H42Q18 106 18 82V46Q12 42 3 30Q12 32 18 26Q19 4 42 4Z';

export function chatBubble(number: number): Art {
  const { tint, mark } = styleOf(number);
  return art(
    140,
    110,
    path(chatBubbleShape, verticalGradient(lighter(tint, 0.92), lighter(tint, 0.68)), stroke(lighter(tint, 0.1), 4)) +
      rect(32, 11, 30, 5, 2.5, '#ffffffc0') +
      mark(122, 15, 13),
  );
}
