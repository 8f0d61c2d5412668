import { dyes } from './dyes';
import { family } from './family';
import { coats } from './pets/coats';
import { eyeColours, faces, markings } from './pets/faces';
import { body, species } from './pets/species';
import { type Wear, wear } from './pets/wear';
import { outline } from './solids';
import { art, clip, deeper, ellipse, fade, group, lighter, path, vertical } from './svg';

const headShape = 'M0 -39C34 -40 48 -18 48 5C48 30 26 41 0 41C-26 41 -48 30 -48 5C-48 -18 -34 -40 0 -39Z';

/** Small animals sitting before us, 260 x 300. */
export const pet = family(
  { coat: coats, kind: species, wear, face: faces, marking: markings, eyes: eyeColours, dye: dyes },
  ({ coat, kind, wear: worn, face, marking, eyes, dye }) => {
    const { neck, crown }: Wear = worn;
    const shade = path('M-48 8Q-40 34 0 34Q40 34 48 8V44H-48Z', fade(deeper(coat.fur), 0.3));
    const head =
      path(headShape, vertical(lighter(coat.fur, 0.4), `${coat.fur}@60`)) +
      clip(path(headShape, '#000'), marking(coat) + shade + ellipse(-18, -30, 22, 7, '#ffffff70')) +
      path(headShape, 'none', outline(coat.fur)) +
      kind.snout(coat) +
      face(eyes);
    return art(
      260,
      300,
      group(
        ellipse(0, 96, 50, 6, '#4a274038') +
          kind.tail(coat) +
          body(coat) +
          (neck?.(dye.main) ?? '') +
          kind.ears(coat) +
          head +
          (crown?.(dye.main) ?? ''),
        { x: 122, y: 140, scale: 1.5 },
      ),
    );
  },
);
