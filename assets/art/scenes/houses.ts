import { nightOnly } from '../light';
import {
  circle,
  darker,
  drawEach,
  drawMany,
  ellipse,
  emissiveGradient,
  glow,
  group,
  horizontalGradient,
  lighter,
  line,
  mix,
  path,
  radialGradient,
  rect,
  shadowColour,
  stroke,
  verticalGradient,
  withAlpha,
} from '../svg';

/** Town house for the distant background. `tint` is the colour of the haze. */
export function distantHouse(width: number, height: number, tint: string, roof: string): string {
  const windows = drawMany(Math.floor(height / 46), (row) =>
    drawMany(Math.max(2, Math.floor(width / 34)), (column, all = Math.max(2, Math.floor(width / 34))) =>
      rect(
        (width / all) * (column + 0.5) - 7,
        22 + row * 44,
        14,
        20,
        3,
        (row + column) % 3 ? emissiveGradient('#fff0bf') : mix(tint, '#ffffff', 0.4),
      ),
    ),
  );
  return (
    rect(0, 0, width, height, 2, horizontalGradient(lighter(tint, 0.25), tint)) +
    windows +
    path(
      `M-8 4L${width * 0.16} ${-width * 0.3}H${width * 0.84}L${width + 8} 4Z`,
      verticalGradient(lighter(roof, 0.3), roof),
    )
  );
}

/** Small house that fills gaps between the shops on a city map, 78 wide. */
export function cottage(height: number, wall: string, roof: string): string {
  const edge = (tint: string): string => stroke(darker(shadowColour(tint), 0.34), 2);
  const pane = (x: number, y: number): string =>
    rect(x, y, 17, 20, 3, emissiveGradient('#fff6cf', '#ffd98c'), stroke(darker(roof, 0.1), 2.4)) +
    line(`M${x + 8.5} ${y}V${y + 20}M${x} ${y + 9}H${x + 17}`, '#fffaee', 1.6) +
    drawEach([3, 8.5, 14], (at) => circle(x + at, y + 22, 3.4, at === 8.5 ? '#fff6ea' : '#f79bb4'));
  const eaves = 'M-9 6Q4 -8 12 -32H66Q74 -8 87 6Z';
  const rows = line(
    'M6 -8q5 5 11 0t11 0t11 0t11 0t11 0t11 0M12 -21q5 5 11 0t11 0t11 0t11 0t10 0',
    withAlpha(darker(roof, 0.5), 0.4),
    2,
  );
  return (
    rect(52, -46, 11, 22, 2, darker(wall, 0.14), edge(wall)) +
    rect(0, 0, 78, height, 3, horizontalGradient(lighter(wall, 0.4), darker(wall, 0.08)), edge(wall)) +
    rect(1, 4, 76, 10, 0, withAlpha(darker(wall, 0.6), 0.28)) +
    path(
      `M10 ${height}V${height - 30}A11 11 0 0 1 32 ${height - 30}V${height}Z`,
      darker(roof, 0.16),
      stroke('#fffaee', 3),
    ) +
    circle(27, height - 16, 1.8, '#ffe3a0') +
    pane(46, height - 42) +
    (height > 78 ? pane(12, 17) + pane(46, 17) : '') +
    path(eaves, verticalGradient(lighter(roof, 0.34), roof), edge(roof)) +
    rows
  );
}

/** Street lamp. `x`, `y` is the middle of its foot. */
export const streetLamp = (x: number, y: number, size = 1): string =>
  group(
    nightOnly(
      ellipse(0, -126, 110, 104, glow('#ffe2a0b0', '#ffc87a00')) +
        ellipse(0, 6, 170, 34, glow('#ffd98aa0', '#ffb86a00')),
    ) +
      ellipse(0, -126, 40, 36, radialGradient('#fff2b088', '#fff2b000')) +
      rect(-3, -110, 6, 110, 3, horizontalGradient('#8a6a86', '#5d4468')) +
      rect(-9, -8, 18, 10, 3, '#5d4468') +
      path('M-13 -140H13L9 -112H-9Z', emissiveGradient('#fffbe0', '#ffd98c'), stroke('#5d4468', 3)) +
      path('M-17 -140L0 -154L17 -140Z', '#5d4468'),
    { x, y, scale: size },
  );
