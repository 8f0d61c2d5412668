import type { Dye } from '../dyes';
import { iconArt } from '../icons';
import type { Motif } from '../motifs';
import { outlineStroke, shadedCircle, shadedEllipse, shadedLine, shadedPath, shadedRect } from '../solids';
import { darker, drawEach, group, lighter, line, mix, path, rect, stroke, verticalGradient } from '../svg';

/** Body of a vehicle, seen from the side and facing right, up to 200 wide. The axles are at x 54 and 148, y 122. */
export interface VehicleBody {
  readonly draw: (dye: Dye, motif: Motif) => string;
  /** Upper edge on which the roof stands: `x` of its centre, half its width, and its `y`. */
  readonly roof: readonly [x: number, half: number, y: number];
}

const glass = verticalGradient('#fff8da', '#ffdf9e@55', '#a9d8ee');

/** Arched window with a curtain at each side. */
const pane = (x: number, y: number, w: number, h: number, frame: string, cloth: string): string => {
  const shape = `M${x} ${y + h}V${y + w / 2}A${w / 2} ${w / 2} 0 0 1 ${x + w} ${y + w / 2}V${y + h}Z`;
  const drape = `M${x + 1} ${y + w * 0.3}H${x + w * 0.5}Q${x + w * 0.4} ${y + h * 0.6} ${x + 1} ${y + h * 0.78}Z`;
  return (
    path(shape, glass, stroke(darker(frame, 0.35), 5)) +
    path(drape, lighter(cloth, 0.2)) +
    group(path(drape, cloth), { x: 2 * x + w, flip: true }) +
    path(shape, 'none', stroke(frame, 2.6))
  );
};

const crest = (x: number, y: number, size: number, { trim, accent }: Dye, motif: Motif): string =>
  shadedCircle(x, y, size, trim) + group(motif(accent), { x, y, scale: size / 27 });

const post = (x: number, top: number, foot: number, tint: string): string =>
  shadedRect(x - 2.5, top, 5, foot - top, 2, tint);

const curtains = (left: number, right: number, top: number, foot: number, tint: string): string =>
  drawEach([left, right], (x, i) =>
    group(
      shadedPath(`M0 ${top}H26Q22 ${(top + foot) / 2} 8 ${foot - 6}L10 ${foot}H0Z`, lighter(tint, 0.3), 20),
      i ? { x, flip: true } : { x },
    ),
  );

const coach: VehicleBody = {
  roof: [100, 66, 52],
  draw: (dye, motif) =>
    shadedPath('M34 52H166Q176 84 160 114H40Q24 84 34 52Z', dye.main) +
    shadedPath('M30 88H170Q168 102 160 114H40Q32 102 30 88Z', dye.accent, 40) +
    rect(31, 85, 138, 5, 2.5, '#ffd98c', outlineStroke('#f0b060', 1.6)) +
    pane(46, 58, 26, 24, dye.trim, dye.accent) +
    pane(128, 58, 26, 24, dye.trim, dye.accent) +
    shadedPath('M80 112V70Q80 56 100 56Q120 56 120 70V112Z', lighter(dye.main, 0.16), 40) +
    crest(100, 84, 16, dye, motif),
};

const globe: VehicleBody = {
  roof: [100, 36, 42],
  draw: (dye, motif) =>
    drawEach([-44, 44, -24, 24], (x) =>
      shadedEllipse(100 + x, 78, 26, 37, Math.abs(x) > 30 ? darker(dye.main, 0.1) : dye.main),
    ) +
    shadedEllipse(100, 78, 28, 39, lighter(dye.main, 0.12)) +
    pane(44, 62, 18, 24, dye.trim, dye.accent) +
    pane(138, 62, 18, 24, dye.trim, dye.accent) +
    crest(100, 78, 19, dye, motif) +
    shadedLine('M38 112Q100 124 162 112', '#f2b45a', 5),
};

const motor: VehicleBody = {
  roof: [80, 44, 50],
  draw: (dye, motif) =>
    path('M38 82L46 50H112L126 82Z', glass, outlineStroke(dye.main)) +
    line('M80 50V82', dye.trim, 4) +
    line('M40 82L47 51H112L125 82', dye.trim, 3) +
    shadedPath('M16 114V94Q16 80 32 80H122L130 74H172Q188 78 188 98V114Z', dye.main) +
    shadedPath('M22 116Q22 96 54 96Q86 96 86 116ZM116 116Q116 96 148 96Q180 96 180 116Z', dye.accent, 24) +
    line('M94 84V110M134 80H166M136 86H166', darker(dye.main, 0.3), 2) +
    crest(106, 97, 11, dye, motif) +
    shadedCircle(184, 88, 8, '#ffe9a8') +
    shadedRect(182, 106, 14, 7, 3, '#cfd6e4') +
    shadedRect(4, 106, 14, 7, 3, '#cfd6e4'),
};

const wagon: VehicleBody = {
  roof: [100, 62, 46],
  draw: (dye, motif) =>
    post(44, 46, 90, '#c98a5a') +
    post(156, 46, 90, '#c98a5a') +
    drawEach(['silk', 'gift', 'bouquet', 'fruit'] as const, (name, i) =>
      group(iconArt(name).body, { x: 47 + i * 26, y: 56 - (i % 2) * 3, scale: 0.33 }),
    ) +
    shadedPath('M30 84H170L160 114H40Z', dye.main, 44) +
    line('M36 99H164', darker(dye.main, 0.25), 2) +
    rect(26, 81, 148, 7, 3.5, '#ffd98c', outlineStroke('#f0b060', 1.6)) +
    crest(100, 100, 13, dye, motif),
};

const barge: VehicleBody = {
  roof: [96, 56, 42],
  draw: (dye, motif) =>
    rect(46, 46, 100, 40, 0, verticalGradient(mix(dye.accent, '#4a2740', 0.4), mix(dye.accent, '#ffe9c8', 0.4))) +
    curtains(44, 148, 44, 86, dye.trim) +
    post(44, 42, 90, '#e0705e') +
    post(148, 42, 90, '#e0705e') +
    shadedPath('M10 74Q34 86 100 86Q160 86 184 62Q196 58 194 68Q186 114 148 116H52Q20 114 10 74Z', dye.main) +
    line('M22 92Q56 100 100 100Q150 100 178 86', dye.trim, 3.4) +
    shadedCircle(189, 62, 7, '#ffd98c') +
    crest(98, 101, 12, dye, motif),
};

const tram: VehicleBody = {
  roof: [100, 78, 44],
  draw: (dye, motif) =>
    shadedRect(20, 42, 160, 72, 16, dye.trim) +
    drawEach([30, 64, 112, 146], (x) => pane(x, 52, 24, 28, '#ffffff', dye.accent)) +
    shadedPath('M20 86H180V98Q180 114 164 114H36Q20 114 20 98Z', dye.main, 44) +
    rect(19, 83, 162, 5, 2.5, '#ffd98c', outlineStroke('#f0b060', 1.6)) +
    shadedCircle(176, 96, 6, '#ffe9a8') +
    crest(100, 90, 15, dye, motif),
};

const swan: VehicleBody = {
  roof: [84, 46, 46],
  draw: (dye, motif) =>
    post(46, 46, 90, '#ffd98c') +
    post(122, 46, 90, '#ffd98c') +
    curtains(44, 124, 48, 88, dye.main) +
    shadedPath(
      'M146 92Q176 74 164 50Q154 34 168 26Q184 22 186 36L196 42L184 45Q180 58 184 72Q188 104 154 114Z',
      '#fff8f0',
      30,
    ) +
    shadedPath('M184 35L198 42L184 46Z', '#f7a13c', 10) +
    path('M176 33Q179 30 181 34', 'none', stroke('#5b3437', 3)) +
    shadedPath('M12 66Q38 88 96 84Q150 82 166 92Q164 114 140 116H52Q22 112 12 66Z', '#fff8f0') +
    shadedPath('M22 62Q52 80 100 78Q128 80 130 92Q100 108 62 102Q34 94 22 62Z', lighter(dye.main, 0.35), 34) +
    crest(98, 95, 12, dye, motif),
};

const WOOD = '#c98a5a';
const load = (names: readonly ('silk' | 'gift' | 'bouquet' | 'fruit')[], x: number, y: number): string =>
  drawEach(names, (name, i) => group(iconArt(name).body, { x: x + i * 26, y: y - (i % 2) * 4, scale: 0.34 }));

const barrow: VehicleBody = {
  roof: [104, 34, 60],
  draw: (dye, motif) =>
    load(['silk', 'fruit', 'gift'], 64, 56) +
    shadedLine('M14 92L70 104', WOOD, 5) +
    shadedPath('M52 84H152L136 112H66Z', dye.main, 40) +
    rect(48, 81, 108, 7, 3.5, '#ffd98c', outlineStroke('#f0b060', 1.6)) +
    crest(102, 99, 11, dye, motif) +
    shadedRect(60, 110, 6, 30, 3, WOOD),
};

/** Open bamboo chair, carried on poles. */
const chair: VehicleBody = {
  roof: [100, 40, 40],
  draw: (dye, motif) =>
    post(66, 40, 114, '#a9c46c') +
    post(134, 40, 114, '#a9c46c') +
    shadedPath('M70 62H130V100H70Z', lighter('#a9c46c', 0.3), 34) +
    line('M80 64V98M90 64V98M100 64V98M110 64V98M120 64V98', '#8aa552', 2.4) +
    shadedRect(64, 92, 72, 16, 7, dye.main) +
    crest(100, 80, 10, dye, motif),
};

const sedan: VehicleBody = {
  roof: [100, 44, 42],
  draw: (dye, motif) =>
    shadedPath('M60 42H140L144 118H56Z', dye.main) +
    rect(76, 50, 48, 62, 8, verticalGradient(mix(dye.accent, '#4a2740', 0.3), mix(dye.accent, '#ffe9c8', 0.35))) +
    curtains(76, 124, 50, 112, dye.trim) +
    shadedRect(56, 106, 88, 12, 5, dye.accent) +
    crest(100, 60, 11, dye, motif),
};

const hull = (tint: string, trim: string): string =>
  shadedPath('M8 80Q34 96 100 96Q164 96 192 74Q190 112 150 120H50Q14 114 8 80Z', tint) +
  line('M20 98Q60 106 100 106Q150 106 182 92', trim, 3.2);

const sampan: VehicleBody = {
  roof: [96, 54, 96],
  draw: (dye, motif) =>
    shadedLine('M164 58L190 128', WOOD, 4) + hull('#a9744f', dye.trim) + crest(158, 98, 9, dye, motif),
};

const lotus: VehicleBody = {
  roof: [100, 38, 52],
  draw: (dye, motif) =>
    post(72, 52, 96, '#9ccf8a') +
    post(128, 52, 96, '#9ccf8a') +
    drawEach([-62, -42, 42, 62, -21, 21, 0], (x) =>
      group(shadedPath('M-18 0Q-24 -34 0 -50Q24 -34 18 0Z', lighter(dye.main, Math.abs(x) / 240), 30), {
        x: 100 + x,
        y: 120,
        turn: x / 2.6,
      }),
    ) +
    shadedPath('M22 112Q100 128 178 112Q168 132 100 132Q32 132 22 112Z', '#7dc383', 30) +
    crest(100, 98, 11, dye, motif),
};

const dragon: VehicleBody = {
  roof: [88, 46, 48],
  draw: (dye, motif) =>
    post(48, 48, 94, '#e0705e') +
    post(128, 48, 94, '#e0705e') +
    shadedLine('M12 88Q-2 70 12 54', dye.accent, 8) +
    hull(dye.main, dye.trim) +
    shadedPath('M150 92Q176 78 166 50Q160 28 176 24Q200 24 198 44Q196 52 182 54Q190 78 176 100Z', dye.main, 34) +
    shadedPath('M166 34Q156 22 160 10Q170 18 176 26Z', '#ffd98c', 14) +
    path('M180 34Q183 31 186 34', 'none', stroke('#5b3437', 3)) +
    shadedLine('M192 46Q198 50 195 58', '#f2605a', 2.6) +
    crest(92, 102, 11, dye, motif),
};

/** Seat on the back of a golden phoenix, in front of its tail. */
const phoenix: VehicleBody = {
  roof: [96, 45, 46],
  draw: (dye, motif) => {
    const plume = (x: number, y: number, turn: number, tint: string): string =>
      group(
        shadedPath('M0 0Q-15 -24 -12 -50Q-10 -70 0 -76Q10 -70 12 -50Q12 -24 0 0Z', tint, 30) +
          line('M0 -8V-48', '#ffffff90', 2) +
          shadedCircle(0, -58, 6.4, '#4fb8b0'),
        { x, y, turn, scale: 0.88 },
      );
    return (
      plume(54, 102, -13, '#f2605a') +
      plume(54, 106, -31, '#fbb437') +
      plume(56, 110, -50, dye.main) +
      rect(50, 46, 92, 44, 0, verticalGradient(mix(dye.accent, '#4a2740', 0.4), mix(dye.accent, '#ffe9c8', 0.4))) +
      curtains(48, 144, 48, 90, dye.main) +
      post(48, 46, 92, '#f2605a') +
      post(140, 46, 92, '#f2605a') +
      group(
        shadedLine('M178 26Q170 18 171 8M182 24Q182 12 187 4M187 26Q192 18 199 16', '#f2605a', 2.6) +
          shadedPath(
            'M146 94Q176 82 167 54Q160 30 177 24Q192 21 194 36L206 42L193 47Q186 58 187 72Q189 104 156 114Z',
            '#fbb437',
            34,
          ) +
          shadedPath('M193 36L206 42L193 47Z', '#f2605a', 10) +
          path('M182 35Q185 32 188 35', 'none', stroke('#5b3437', 3)),
        { x: -10 },
      ) +
      shadedPath('M18 84Q44 94 96 92Q146 92 168 80Q176 112 146 118H56Q26 112 18 84Z', '#fbb437') +
      drawEach(['#ffe08a', '#f2605a', dye.main], (tint, i) =>
        group(shadedPath('M4 4Q-26 -16 -76 -2Q-40 14 -2 16Z', tint, 22), {
          x: 142,
          y: 90,
          turn: i * 9 - 20,
          scale: 1 - i * 0.14,
        }),
      ) +
      crest(148, 100, 11, dye, motif)
    );
  },
};

export const vehicleBodies = {
  coach,
  motor,
  globe,
  barge,
  tram,
  swan,
  wagon,
  barrow,
  chair,
  sedan,
  sampan,
  lotus,
  dragon,
  phoenix,
} as const;
