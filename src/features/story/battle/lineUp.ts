import type { XY } from '#engine/Node';

const [WIDTH, HEIGHT] = [165, 325];
const EDGE = 20;
/** Scale of all fighters except the current one. */
const WAITING_SCALE = 0.8;

interface Row {
  readonly width: number;
  readonly height: number;
  readonly isEnemy: boolean;
}

/** Position and scale of a fighter in its team's row. The current fighter stands in the middle. */
export function fighterPosition(
  index: number,
  current: number,
  { width, height, isEnemy }: Row,
): XY & { scale: number } {
  const scale = index === current ? 1 : WAITING_SCALE;
  const way = isEnemy ? -1 : 1;
  const isBehind = isEnemy ? index < current : index > current;
  const x = width / 2 + way * (index - current) * WIDTH * scale - WIDTH / 2 + (isBehind ? (1 - scale) * WIDTH : 0);
  const down = (HEIGHT / 2) * (1 - scale);
  return { x, y: isEnemy ? down + EDGE : height - HEIGHT - EDGE + down, scale };
}
