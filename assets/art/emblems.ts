import { dyes } from './dyes';
import { emblemShapes } from './emblems/emblemShapes';
import { emblemWreaths } from './emblems/emblemWreaths';
import { family } from './family';
import { type IconName, iconArt, thingIconNames } from './icons';
import { motifs } from './motifs';
import { rays } from './ornaments';
import { brass, shadedPath } from './solids';
import {
  art,
  circle,
  clip,
  darker,
  drawEach,
  group,
  lighter,
  line,
  path,
  radialGradient,
  rect,
  stroke,
  verticalGradient,
  withAlpha,
} from './svg';

const metals = { gold: brass, silver: '#c9d3e8', copper: '#e8966a' } as const;

const fields = {
  rays: (tint) => rays(10, 8, 60, tint),
  stripes: (tint) => drawEach([-40, -20, 0, 20, 40], (x) => rect(x - 5, -60, 10, 120, 0, tint)),
  waves: (tint) =>
    drawEach([-30, -12, 6, 24, 42], (y) => line(`M-60 ${y}q10 -12 20 0t20 0t20 0t20 0t20 0t20 0`, tint, 4)),
  plain: () => '',
} as const satisfies Record<string, (tint: string) => string>;

/** Guild emblems, 160 x 160. */
export const guildEmblem = family(
  { dye: dyes, shape: emblemShapes, wreath: emblemWreaths, motif: motifs, metal: metals, field: fields },
  ({ dye, shape, wreath, motif, metal, field }) => {
    const inner = group(
      path(shape, verticalGradient(lighter(dye.main, 0.25), darker(dye.main, 0.1))) +
        clip(path(shape, '#000'), field(withAlpha('#ffffff', 0.22))) +
        path(shape, 'none', stroke(darker(metal, 0.3), 2)),
      { scale: 0.8 },
    );
    return art(
      160,
      160,
      group(wreath(dye) + shadedPath(shape, metal, 50) + inner + group(motif(dye.trim), { scale: 1.15 }), {
        x: 80,
        y: 78,
      }),
    );
  },
);

const subjects: Readonly<Record<string, IconName>> = Object.fromEntries(thingIconNames.map((name) => [name, name]));

/** Draws the icon of a skill or an investment, 120 x 120: an object on a coloured tile. */
export const skill = family(
  { dye: dyes, subject: subjects, field: fields, metal: metals },
  ({ dye, subject, field, metal }) => {
    const tile = 'M-26 -54H26Q54 -54 54 -26V26Q54 54 26 54H-26Q-54 54 -54 26V-26Q-54 -54 -26 -54Z';
    return art(
      120,
      120,
      group(
        shadedPath(tile, metal) +
          group(
            path(tile, radialGradient(lighter(dye.main, 0.75), `${dye.main}@80`, darker(dye.main, 0.15))) +
              clip(path(tile, '#000'), field('#ffffff30')) +
              path(tile, 'none', stroke(darker(dye.main, 0.35), 2)),
            { scale: 0.84 },
          ) +
          circle(0, 0, 42, radialGradient('#fffdf0e0', '#fffdf0a0@50', '#fffdf000')) +
          group(iconArt(subject).body, { x: -36, y: -36, scale: 0.72 }),
        { x: 60, y: 60 },
      ),
    );
  },
);
