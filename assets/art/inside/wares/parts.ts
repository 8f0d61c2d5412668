import { type IconName, iconArt } from '../../icons';
import { circle, drawEach, ellipse, group, stroke } from '../../svg';

/** Draws something that a shop sells. It stands on y = 0, centred on x = 0, and is about 90 wide and high. */
export type Ware = (tint: string) => string;

/** Uses an icon as the drawing of goods. `own` is a fixed colour in place of the requested `tint`. */
export const iconWare =
  (name: IconName, own?: string): Ware =>
  (tint) =>
    group(iconArt(name, own ?? tint).body, { x: -50, y: -94 });

export const flower = (x: number, y: number, r: number, tint: string): string =>
  group(
    drawEach([0, 72, 144, 216, 288], (turn) =>
      group(ellipse(0, -r * 0.56, r * 0.42, r * 0.5, tint, stroke('#a8485e', 1.6)), { turn }),
    ) + circle(0, 0, r * 0.3, '#ffd460', stroke('#b8762c', 1.4)),
    { x, y },
  );

export const porcelainColour = '#f6fbff';
