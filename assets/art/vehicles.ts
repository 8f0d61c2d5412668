import { dyes } from './dyes';
import { family } from './family';
import { motifs } from './motifs';
import { art, group } from './svg';
import { draughtAnimals } from './vehicles/draughtAnimals';
import { vehicleBodies } from './vehicles/vehicleBodies';
import { vehicleRoofs } from './vehicles/vehicleRoofs';
import { vehicleShadow, vehicleWheels } from './vehicles/vehicleWheels';

const GROUND = 142;
/** Scale of a vehicle that an animal pulls. Leaves room for the animal in the picture. */
const HARNESSED_SCALE = 0.68;

/** Draws a barrow, coach, sedan chair or boat, 320 x 260. */
export const vehicle = family(
  { dye: dyes, body: vehicleBodies, roof: vehicleRoofs, wheel: vehicleWheels, motif: motifs, beast: draughtAnimals },
  ({ dye, body, roof, wheel, motif, beast }) => {
    const [x, half, y] = body.roof;
    const own = body.draw(dye, motif) + group(roof(half, dye), { x, y }) + wheel(dye);
    const placed = beast ? group(own, { y: GROUND * (1 - HARNESSED_SCALE), scale: HARNESSED_SCALE }) + beast : own;
    return art(320, 260, group(vehicleShadow + placed, { y: 24, scale: 1.6 }));
  },
);
