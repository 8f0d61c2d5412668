import {
  clip,
  darker,
  drawMany,
  ellipse,
  lighter,
  line,
  mirrorPair,
  path,
  stroke,
  verticalGradient,
  withAlpha,
} from './svg';

/** Beards by name, drawn in the coordinate system of the head. */
export const beards = {
  moustache: (hair) =>
    mirrorPair(path('M1 38Q14 34 26 42Q30 46 25 47Q12 48 1 42Z', hair, stroke(darker(hair, 0.3), 1))),
  goatee: (hair) =>
    mirrorPair(path('M1 38Q12 35 21 41Q14 46 1 42Z', hair)) +
    path('M-9 58Q0 54 9 58Q9 84 0 92Q-9 84 -9 58Z', hair, stroke(darker(hair, 0.3), 1.2)) +
    line('M0 62V84M-4 62L-3 78M4 62L3 78', lighter(hair, 0.3), 1),
  full: (hair) =>
    path(
      'M-47 16Q-44 66 0 76Q44 66 47 16Q40 34 24 36Q12 30 0 35Q-12 30 -24 36Q-40 34 -47 16ZM-11 46Q0 42 11 46Q8 56 0 56Q-8 56 -11 46Z',
      hair,
      `fill-rule="evenodd" ${stroke(darker(hair, 0.3), 1.2)}`,
    ),
  /** Short single hairs, over a shade that darkens towards the chin. Both are clipped to the face. */
  stubble: (hair, face) =>
    clip(
      path(face, '#000'),
      path(
        'M-60 8Q-40 40 -20 37Q0 32 20 37Q40 40 60 8V80H-60Z',
        verticalGradient(withAlpha(hair, 0), `${withAlpha(hair, 0.2)}@60`, withAlpha(hair, 0.26)),
      ) +
        drawMany(90, (i) => {
          const [x, y] = [((i * 37) % 97) - 48, 38 + ((i * 23) % 36)];
          const onLips = Math.abs(x) < 15 && y > 44 && y < 59;
          return onLips ? '' : line(`M${x} ${y}l${x / 40} 2.4`, withAlpha(hair, 0.34), 1.1);
        }),
    ),
} as const satisfies Record<string, (hair: string, face: string) => string>;

export type Beard = keyof typeof beards;

export const spectacles = (tint: string): string =>
  mirrorPair(
    ellipse(24, 10, 19, 18, '#ffffff28', stroke(tint, 3)) +
      line('M43 6L54 1', tint, 3) +
      line('M12 -2Q17 -6 22 -6', '#ffffffc0', 2.4),
  ) + line('M-5.4 8Q0 4 5.4 8', tint, 3);
