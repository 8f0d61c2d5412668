import { starShape } from '../kit';

/** Outlines of emblems, about 96 wide and centred on 0, 0. */
export const emblemShapes = {
  shield: 'M0 -46Q20 -34 42 -36Q48 18 0 48Q-48 18 -42 -36Q-20 -34 0 -46Z',
  round: 'M0 -45A45 45 0 1 1 0 45A45 45 0 1 1 0 -45Z',
  gate: 'M-40 40V-8Q-40 -46 0 -48Q40 -46 40 -8V40Q20 44 0 50Q-20 44 -40 40Z',
  rhomb: 'M0 -50Q12 -36 46 -4Q50 0 46 4Q12 36 0 50Q-12 36 -46 4Q-50 0 -46 -4Q-12 -36 0 -50Z',
  begonia:
    'M0 -47Q16 -47 21 -33Q24 -22 32 -21Q47 -16 47 0Q47 16 32 21Q24 22 21 33Q16 47 0 47Q-16 47 -21 33Q-24 22 -32 21Q-47 16 -47 0Q-47 -16 -32 -21Q-24 -22 -21 -33Q-16 -47 0 -47Z',
  hexagon:
    'M-7 -47Q0 -51 7 -47L37 -30Q43 -26 43 -19V19Q43 26 37 30L7 47Q0 51 -7 47L-37 30Q-43 26 -43 19V-19Q-43 -26 -37 -30Z',
  star: starShape(0, 3, 53),
} as const;
