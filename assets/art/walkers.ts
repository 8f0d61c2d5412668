import { headParts, lookOf } from './head';
import { smallBody } from './smallBody';
import { type Art, art, ellipse, group } from './svg';

const SCALE = 0.57;
const SHOULDER = { x: 14.6, y: -65 };
const HIP = { x: 6.8, y: -30 };

/** Draws a small person, 150 high, with the feet at 0, 0. `step` is the phase of the walk: 0 (standing) to 3. */
export function smallPerson(seed: string | number, step = 0): string {
  const look = lookOf(seed);
  const { body, arm, leg } = smallBody(look, seed);
  const { behind, face, before } = headParts(look);
  const swing = [0, 16, 0, -16][step % 4]!;
  const turned = (drawing: string, { x, y }: typeof HIP, side: 1 | -1, turn: number): string =>
    group(group(drawing, { x: -x * side, y: -y }), { x: x * side, y, turn });
  const head = (drawing: string): string => group(drawing, { x: 1, y: -102, scale: 0.5 });
  return (
    head(behind) +
    turned(leg(1), HIP, 1, -swing) +
    turned(arm(1), SHOULDER, 1, swing) +
    turned(leg(-1), HIP, -1, swing) +
    body +
    turned(arm(-1), SHOULDER, -1, -swing) +
    head(face + before)
  );
}

/** Passer-by, 72 x 112, with the feet at 36, 105. People with a ponytail stand further left, so that it fits. */
export function walker(seed: string | number, step = 0): Art {
  const x = lookOf(seed).back === 'ponytail' ? 33 : 36;
  const person = group(smallPerson(seed, step), { x, y: step % 2 ? 106 : 104, scale: SCALE });
  return art(72, 112, ellipse(x, 105, 19, 4, '#4a274040') + person);
}
