import { dyes } from './dyes';
import { family } from './family';
import { motifs } from './motifs';
import { art, group } from './svg';
import { beasts } from './vehicles/beasts';
import { bodies } from './vehicles/bodies';
import { roofs } from './vehicles/roofs';
import { groundShadow, wheels } from './vehicles/wheels';

const GROUND = 142;
/** Scale of a vehicle that is drawn by an animal, to leave room for the animal. */
const BEHIND = 0.68;

/** Draws a barrow, coach, sedan chair or boat, 320 x 260. */
export const vehicle = family(
  { dye: dyes, body: bodies, roof: roofs, wheel: wheels, motif: motifs, beast: beasts },
  ({ dye, body, roof, wheel, motif, beast }) => {
    const [x, half, y] = body.roof;
    const own = body.draw(dye, motif) + group(roof(half, dye), { x, y }) + wheel(dye);
    const placed = beast ? group(own, { y: GROUND * (1 - BEHIND), scale: BEHIND }) + beast : own;
    return art(320, 260, group(groundShadow + placed, { y: 24, scale: 1.6 }));
  },
);
