import { garden } from './icons/garden';
import { blossom } from './ornaments';
import { coral, gold, shadedRect } from './solids';
import { type Art, art, drawEach, group, line } from './svg';

/** Back of a card in the hidden-pet game, 128 x 92. */
export const petCardBack = (): Art =>
  art(
    128,
    92,
    shadedRect(4, 4, 120, 82, 16, coral) +
      line('M24 13H104Q114 13 114 23V67Q114 77 104 77H24Q14 77 14 67V23Q14 13 24 13Z', '#ffe7c0c0', 3) +
      group(garden.paw.draw('#ffe9cf'), { x: 40, y: 20, scale: 0.48 }) +
      drawEach([26, 102], (x) => blossom(x, 25, 9, '#fff1ee', gold)) +
      drawEach([26, 102], (x) => blossom(x, 65, 9, '#fff1ee', gold)),
  );
