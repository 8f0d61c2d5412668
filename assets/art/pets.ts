import { dyes } from './dyes';
import { family } from './family';
import { eyeColours, markings, petFaces } from './pets/faces';
import { furColours } from './pets/furColours';
import { body, head, species } from './pets/species';
import { type Wear, wear } from './pets/wear';
import { art, ellipse, group } from './svg';

/** Sitting pet, seen from the front, 260 x 300. */
export const pet = family(
  { coat: furColours, kind: species, wear, face: petFaces, marking: markings, eyes: eyeColours, dye: dyes },
  ({ coat, kind, wear: worn, face, marking, eyes, dye }) => {
    const { neck, crown }: Wear = worn;
    return art(
      260,
      300,
      group(
        ellipse(0, 96, 50, 6, '#4a274038') +
          kind.tail(coat) +
          body(coat, kind) +
          (neck?.(dye.main) ?? '') +
          kind.ears(coat) +
          head(coat, kind, marking(coat), face(eyes)) +
          (crown?.(dye.main) ?? ''),
        { x: 122, y: 140, scale: 1.5 },
      ),
    );
  },
);
