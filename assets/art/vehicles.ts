import { dyes } from './dyes';
import { family } from './family';
import { motifs } from './motifs';
import { art, group } from './svg';
import { bodies } from './vehicles/bodies';
import { roofs } from './vehicles/roofs';
import { groundShadow, wheels } from './vehicles/wheels';

/** Coaches, motors and barges on wheels, 320 x 260. */
export const vehicle = family({ dye: dyes, body: bodies, roof: roofs, wheel: wheels, motif: motifs }, (parts) => {
  const { dye, body, roof, wheel, motif } = parts;
  const [x, half, y] = body.roof;
  const drawn = groundShadow + body.draw(dye, motif) + group(roof(half, dye), { x, y }) + wheel(dye);
  return art(320, 260, group(drawn, { y: 24, scale: 1.6 }));
});
