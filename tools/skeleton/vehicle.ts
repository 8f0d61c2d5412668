import { findFixedParts } from '#assets/art/looks';
import { group } from '#assets/art/svg';
import { vehicle } from '#assets/art/vehicles';
import { vehicleBodies } from '#assets/art/vehicles/vehicleBodies';
import { lantern } from '#assets/art/vehicles/vehicleRoofs';
import type { SkeletonFiles } from './container';
import { clear, fourPointedStar, glow, opaque } from './effectParts';
import { keys, pulse, swing } from './keys';
import { EffectBuilder } from './stage';

const SECONDS = 4;
/** Values from assets/art/vehicles.ts: size of the pictures, and the vehicle's y offset and scale in them. */
const [WIDTH, HEIGHT, TOP, SCALE] = [320, 260, 24, 1.6];

/** Creates an animated vehicle that rocks slightly. The origin is in the middle of the vehicle's lower edge. */
export function vehicleSkeleton(id: string, page: string): Promise<SkeletonFiles> {
  const look = findFixedParts('VehicleRef', id) ?? {};
  const still = vehicle(Number(id), { ...look, ...(look.roof === 'pagoda' && { roof: 'eaves' }) });
  const [x, half, y] = vehicleBodies[(look.body ?? 'coach') as keyof typeof vehicleBodies].roof;
  const stage = new EffectBuilder({ x: 0, y: -HEIGHT / 2 })
    .picture('vehicle', group(still.body, { x: -WIDTH / 2, y: -HEIGHT / 2 }), WIDTH, HEIGHT, 1.5)
    .picture('lantern', group(lantern(0, 6), { scale: SCALE }), 40, 80, 1.5)
    .put('vehicle', 'vehicle');
  const motion = stage
    .motion('idle')
    .bone('vehicle', 'rotate', swing(SECONDS, 1, { angle: 1.2 }))
    .bone('vehicle', 'translate', swing(SECONDS, 2, { y: 1.6 }, 0.25));
  for (const [i, side] of [-1, 1].entries()) {
    const at = { x: (x + side * (half + 15)) * SCALE - WIDTH / 2, y: TOP + (y - 6) * SCALE - HEIGHT / 2 };
    stage.put(`lantern ${i}`, 'lantern', { ...at, parent: 'vehicle' });
    motion.bone(`lantern ${i}`, 'rotate', swing(SECONDS, 2, { angle: 9 }, 0.1 + i * 0.12));
  }
  return stage.finish(page);
}

const SPARKS = 5;
const COLOURS = ['bfe8ffff', 'e6ccffff', 'ffe08aff'];

/** Creates the light beside a vehicle that has reached an echo stage, a bonus from the vehicle's inscriptions. */
export function echoSkeleton(stageOfEcho: number, page: string): Promise<SkeletonFiles> {
  const color = COLOURS[(stageOfEcho - 1) % COLOURS.length]!;
  const stage = new EffectBuilder()
    .picture('glow', group(glow, { scale: 0.6 }), 190)
    .picture('spark', fourPointedStar(14), 36, 36, 1.5)
    .put('glow', 'glow', { y: -60, color, blend: 'additive' });
  const motion = stage.motion('echo').bone('glow', 'scale', pulse(SECONDS, 2, { x: 0.12, y: 0.2 }));
  for (let i = 0; i < SPARKS * stageOfEcho; i++) {
    const name = `spark ${i}`;
    const start = (i * 0.37 * SECONDS) % (SECONDS * 0.6);
    const end = start + SECONDS * 0.4;
    stage.put(name, 'spark', { x: ((i * 47) % 90) - 45, y: 10, color: clear });
    motion
      .bone(
        name,
        'translate',
        keys([
          [start, { x: 0, y: 0 }],
          [end, { x: 6, y: 170 }],
        ]),
      )
      .color(name, [
        [0, clear],
        [start, clear],
        [start + 0.3, i % 2 ? opaque : color],
        [end, clear],
      ]);
  }
  return stage.finish(page);
}
