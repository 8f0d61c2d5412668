import { litGlass, rimStroke } from './shops/parts';
import { coral, gold, goldLeaf, lilac, mint, shadedCircle, skyBlue } from './solids';
import {
  type Art,
  art,
  circle,
  clip,
  darker,
  drawMany,
  ellipse,
  emissiveGradient,
  glow,
  group,
  horizontalGradient,
  lighter,
  line,
  mirrorPair,
  path,
  rect,
  shadowColour,
  stroke,
  verticalGradient,
  withAlpha,
} from './svg';

/** Size of a storey's picture. The view shows rewards in the middle of each storey. */
const STOREY = { width: 620, height: 126 };
const EAVES = 36;
/** Half the width of the middle part of a storey, which stays empty for rewards. */
const REWARDS = 188;
/** Width of the ground floor. Each higher storey is narrower by `NARROWER`. */
const WIDEST = 600;
const NARROWER = 26;
const GLAZES = [coral, '#f39a5b', gold, mint, skyBlue, lilac];
const LACQUER = '#d9564f';

/** Storey of the glazed pagoda: 1 is the ground floor, 6 the top. The player's current storey is lit (`isLit`). */
export function pagodaStorey(nth: number, isLit: boolean): Art {
  const { width, height } = STOREY;
  const half = (WIDEST - (nth - 1) * NARROWER) / 2;
  const tint = GLAZES.at((nth - 1) % GLAZES.length)!;
  const wall = isLit ? emissiveGradient('#fffbe2', '#ffe08a') : verticalGradient('#7d5c8e', '#b98fae');
  const shade = isLit ? '#c96a3a' : '#4a2740';
  const wing =
    lattice(REWARDS, half - 46 - REWARDS, isLit) +
    rect(
      half - 42,
      EAVES,
      14,
      height - EAVES,
      3,
      horizontalGradient(lighter(LACQUER, 0.3), LACQUER, darker(LACQUER, 0.2)),
    ) +
    (isLit ? lantern(half - 8, 44) : bell(half - 8, 34));
  return art(
    width,
    height,
    group(
      rect(-half + 32, EAVES, half * 2 - 64, height - EAVES, 0, wall) +
        rect(-half + 32, EAVES, half * 2 - 64, 26, 0, verticalGradient(`${shade}80`, `${shade}00`)) +
        mirrorPair(wing) +
        rect(
          -half + 10,
          height - 11,
          half * 2 - 20,
          11,
          4,
          verticalGradient('#fff1d0', '#dba06a'),
          rimStroke('#dba06a', 2),
        ) +
        roof(half, tint, nth === GLAZES.length),
      { x: width / 2 },
    ),
  );
}

/** Lattice window at the side of a storey. The narrow upper storeys have no room for windows. */
function lattice(x: number, w: number, isLit: boolean): string {
  if (w < 20) return '';
  const [top, bottom] = [EAVES + 16, STOREY.height - 20];
  const bars = drawMany(Math.floor(w / 12), (i) => `M${x + ((i + 1) * w) / (Math.floor(w / 12) + 1)} ${top}V${bottom}`);
  const frame = isLit ? LACQUER : '#8e4a68';
  return (
    rect(x, top, w, bottom - top, 3, isLit ? litGlass : '#5d4478', stroke(frame, 4)) +
    line(`${bars}M${x} ${top + 14}H${x + w}M${x} ${bottom - 14}H${x + w}`, frame, 2.4)
  );
}

/** Tiled roof with upturned corners. */
function roof(half: number, tint: string, isTop: boolean): string {
  const top = isTop ? half - 110 : half - 44;
  const shape = `M${-top} 3H${top}Q${half - 26} 24 ${half + 3} 13Q${half + 2} 34 ${half - 24} 38H${24 - half}Q${-half - 2} 34 ${-half - 3} 13Q${26 - half} 24 ${-top} 3Z`;
  const count = Math.round((half * 2 - 60) / 18);
  const rows = (shift: number): string =>
    drawMany(count + 1, (i) => {
      const way = (i / count) * 2 - 1;
      return `M${way * (top - 6) + shift} 4Q${way * (top - 2) + shift} 20 ${way * (half - 30) + shift} 36`;
    });
  const ends = drawMany(count + 1, (i) => {
    const x = ((i / count) * 2 - 1) * (half - 30);
    return circle(x, 38, 5.4, lighter(tint, 0.45), rimStroke(tint, 1.6)) + circle(x, 38, 2, goldLeaf);
  });
  return (
    path(shape, verticalGradient(lighter(tint, 0.35), tint, shadowColour(tint)), rimStroke(tint, 3)) +
    clip(
      path(shape, '#000'),
      line(rows(0), withAlpha(darker(tint, 0.5), 0.5), 3) + line(rows(6), withAlpha('#ffffff', 0.5), 3),
    ) +
    ends +
    rect(-top - 5, 0, top * 2 + 10, 8, 4, verticalGradient('#fff0bf', '#e9a545'), rimStroke(gold, 1.6)) +
    mirrorPair(shadedCircle(half + 2, 12, 5, goldLeaf)) +
    (isTop ? mirrorPair(ridgeEnd(top)) + shadedCircle(0, 19, 12, goldLeaf) + shadedCircle(0, 6, 7, goldLeaf) : '')
  );
}

/** Curled ornament at the end of the top ridge. */
const ridgeEnd = (x: number): string =>
  path(
    `M${x - 16} 9Q${x} 10 ${x + 3} 0Q${x + 16} 4 ${x + 10} 15Q${x + 2} 22 ${x - 16} 18Z`,
    verticalGradient('#fff0bf', '#e9a545'),
    rimStroke(gold, 1.6),
  );

const lantern = (x: number, y: number): string =>
  circle(x, y + 11, 26, glow('#ffd98ab0', '#ffb86a00')) +
  line(`M${x} ${y - 18}V${y}`, '#8a5a50', 2.5) +
  ellipse(x, y + 11, 12, 11, emissiveGradient('#fff6cf', coral), rimStroke(coral, 2)) +
  line(`M${x} ${y + 22}v10`, goldLeaf, 3);

const bell = (x: number, y: number): string =>
  line(`M${x} ${y - 12}V${y}`, '#8a5a50', 2.5) +
  path(
    `M${x - 5} ${y}H${x + 5}Q${x + 6} ${y + 10} ${x + 9} ${y + 14}H${x - 9}Q${x - 6} ${y + 10} ${x - 5} ${y}Z`,
    verticalGradient('#ffe6a6', '#d99440'),
    rimStroke(gold, 1.6),
  );
