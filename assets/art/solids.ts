import {
  circle,
  clip,
  darker,
  drawMany,
  ellipse,
  group,
  lighter,
  line,
  lit,
  mix,
  path,
  rect,
  shadowColour,
  stroke,
  verticalGradient,
  withAlpha,
} from './svg';

/** Draws a shape with the given fill. `more` adds SVG attributes. */
type Shape = (fill: string, more?: string) => string;

/** SVG attributes for an outline in a dark tone of `tint`, as on icons and items. */
export const outlineStroke = (tint: string, width = 2.6): string => stroke(darker(shadowColour(tint), 0.4), width);
const glaze = (tint: string): string =>
  verticalGradient(lighter(tint, 0.46), `${tint}@60`, mix(tint, shadowColour(tint), 0.25));

/**
 * Draws a shape with a dark outline, a highlight at the upper left and a shadow at the lower right. Highlight and
 * shadow are weaker on small shapes.
 */
function drawShaded(shape: Shape, fill: string, tint: string, size = 60): string {
  const reach = Math.min(1, Math.max(0.4, size / 46));
  return (
    shape(fill) +
    clip(
      shape('#000'),
      group(shape('none', stroke(withAlpha(shadowColour(tint), 0.62), 8 * reach)), { x: -3 * reach, y: -3.9 * reach }) +
        group(shape('none', stroke('#ffffffc8', 3.6 * reach)), { x: 2.2 * reach, y: 2.6 * reach }),
    ) +
    shape('none', outlineStroke(tint))
  );
}

/** Shaded shape with the outline `d`. `size` is its smaller side: small shapes get weaker shading. */
export const shadedPath = (d: string, tint: string, size?: number): string =>
  drawShaded((fill, more) => path(d, fill, more), glaze(tint), tint, size);
export const shadedRect = (x: number, y: number, w: number, h: number, r: number, tint: string): string =>
  drawShaded((fill, more) => rect(x, y, w, h, r, fill, more), glaze(tint), tint, Math.min(w, h));
export const shadedCircle = (x: number, y: number, r: number, tint: string): string =>
  drawShaded((fill, more) => circle(x, y, r, fill, more), lit(lighter(tint, 0.6), `${tint}@70`, tint), tint, r * 2);
export const shadedEllipse = (x: number, y: number, rx: number, ry: number, tint: string): string =>
  drawShaded((fill, more) => ellipse(x, y, rx, ry, fill, more), glaze(tint), tint, Math.min(rx, ry) * 2);

/** Draws a line along the SVG path `d`, in a dark tone of `tint`. */
export const darkLine = (d: string, tint: string, width = 3): string => line(d, darker(shadowColour(tint), 0.4), width);
/** Shaded bar that follows a path, for handles, cords and rims. */
export const shadedLine = (d: string, tint: string, width: number): string =>
  line(d, darker(shadowColour(tint), 0.4), width + 4.4) +
  line(d, mix(tint, shadowColour(tint), 0.4), width) +
  group(line(d, lighter(tint, 0.5), width * 0.42), { x: -width * 0.12, y: -width * 0.14 });
/** Highlight on a polished surface. */
export const shine = (d: string, width = 4): string => line(d, '#ffffffd0', width);

export const petals = (x: number, y: number, r: number, tint: string, count = 5): string =>
  drawMany(count, (i) =>
    group(shadedEllipse(0, -r * 0.62, r * 0.38, r * 0.46, tint), { x, y, turn: (i * 360) / count }),
  );

/** Coin with the drawing `mark` in its middle. */
export const coinFace = (x: number, y: number, r: number, tint: string, mark: string): string =>
  shadedCircle(x, y, r, tint) +
  circle(
    x,
    y,
    r * 0.74,
    verticalGradient(darker(tint, 0.14), lighter(tint, 0.2)),
    stroke(lighter(tint, 0.62), r * 0.07),
  ) +
  mark +
  shine(`M${x - r * 0.6} ${y - r * 0.5}Q${x - r * 0.3} ${y - r * 0.82} ${x + r * 0.1} ${y - r * 0.84}`, r * 0.09);

export const coral = '#f47a78';
export const gold = '#fbb437';
/** Gold of coins, bells and crowns. */
export const brass = '#fbc04e';
/** Gold of borders and ornaments, such as those on books and boxes. */
export const goldLeaf = '#fbc85c';
export const mint = '#5cc48c';
export const lilac = '#a98be6';
export const skyBlue = '#62b6ea';
export const cream = '#ffeccb';
export const wood = '#c98a5a';
export const leaf = '#6cbf6a';
export const steel = '#b8c4da';
export const rosePink = '#f79bb4';

type DrawIcon = (tint: string) => string;
/** Defines an icon with its default colour. */
export const icon = (tint: string, draw: DrawIcon): { tint: string; draw: DrawIcon } => ({ tint, draw });
