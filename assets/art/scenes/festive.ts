import { nightOnly } from '../light';
import {
  type Art,
  art,
  circle,
  darker,
  drawMany,
  ellipse,
  emissiveGradient,
  glow,
  lighter,
  line,
  path,
  radialGradient,
  rect,
  stroke,
} from '../svg';

/** Soft light around a lamp, 160 x 160. Views can enlarge the picture, since it has no sharp edges. */
export const lampGlow = (): Art =>
  art(160, 160, circle(80, 80, 80, radialGradient('#fff3c8', '#ffdf8a90@34', '#ffc86a00')));

/** Lanterns on a cord between two points. */
export function lanterns(
  from: readonly [number, number],
  to: readonly [number, number],
  count: number,
  tint: string,
): string {
  const [[x, y], [right, end]] = [from, to];
  const sag = Math.abs(right - x) * 0.13;
  const at = (way: number): readonly [number, number] => [
    x + (right - x) * way,
    y + (end - y) * way + Math.sin(way * Math.PI) * sag,
  ];
  const hung = drawMany(count, (i) => {
    const [lx, ly] = at((i + 0.5) / count);
    return (
      nightOnly(circle(lx, ly + 24, 54, glow('#ffb86a90', '#ff9a5a00'))) +
      line(`M${lx} ${ly}V${ly + 8}`, '#a5603c', 2) +
      ellipse(lx, ly + 24, 17, 15, emissiveGradient(lighter(tint, 0.5), tint), stroke(darker(tint, 0.3), 2)) +
      rect(lx - 8, ly + 7, 16, 5, 2, '#ffd98c') +
      rect(lx - 8, ly + 36, 16, 5, 2, '#ffd98c') +
      line(`M${lx} ${ly + 41}v12`, '#f0b060', 3)
    );
  });
  const cord = Array.from({ length: 13 }, (_, i) =>
    at(i / 12)
      .map((n) => n.toFixed(0))
      .join(' '),
  ).join('L');
  return line(`M${cord}`, '#a5705a', 2.6) + hung;
}

/** Small flags on a cord. */
export function bunting(y: number, width: number, tints: readonly string[]): string {
  const step = 44;
  return (
    line(`M0 ${y}Q${width / 2} ${y + 70} ${width} ${y}`, '#c98a6a', 3) +
    drawMany(Math.floor(width / step), (i) => {
      const x = (i + 0.5) * step;
      const way = x / width;
      const top = y + way * (1 - way) * 140;
      const tint = tints[i % tints.length] ?? '#f47a78';
      return path(`M${x - 17} ${top - 2}H${x + 17}L${x} ${top + 34}Z`, tint, stroke(darker(tint, 0.16), 1.4));
    })
  );
}
