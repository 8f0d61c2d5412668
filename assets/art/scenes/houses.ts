import { afterDark } from '../light';
import {
  ellipse,
  glow,
  group,
  horizontal,
  lamp,
  lighter,
  many,
  mix,
  path,
  radial,
  rect,
  stroke,
  vertical,
} from '../svg';

/** A small town house for backgrounds, tinted towards the haze of its distance. */
export function house(width: number, height: number, tint: string, roof: string): string {
  const windows = many(Math.floor(height / 46), (row) =>
    many(Math.max(2, Math.floor(width / 34)), (column, all = Math.max(2, Math.floor(width / 34))) =>
      rect(
        (width / all) * (column + 0.5) - 7,
        22 + row * 44,
        14,
        20,
        3,
        (row + column) % 3 ? lamp('#fff0bf') : mix(tint, '#ffffff', 0.4),
      ),
    ),
  );
  return (
    rect(0, 0, width, height, 2, horizontal(lighter(tint, 0.25), tint)) +
    windows +
    path(`M-8 4L${width * 0.16} ${-width * 0.3}H${width * 0.84}L${width + 8} 4Z`, vertical(lighter(roof, 0.3), roof))
  );
}

export const streetLamp = (x: number, y: number, size = 1): string =>
  group(
    afterDark(
      ellipse(0, -126, 110, 104, glow('#ffe2a0b0', '#ffc87a00')) +
        ellipse(0, 6, 170, 34, glow('#ffd98aa0', '#ffb86a00')),
    ) +
      ellipse(0, -126, 40, 36, radial('#fff2b088', '#fff2b000')) +
      rect(-3, -110, 6, 110, 3, horizontal('#8a6a86', '#5d4468')) +
      rect(-9, -8, 18, 10, 3, '#5d4468') +
      path('M-13 -140H13L9 -112H-9Z', lamp('#fffbe0', '#ffd98c'), stroke('#5d4468', 3)) +
      path('M-17 -140L0 -154L17 -140Z', '#5d4468'),
    { x, y, scale: size },
  );
