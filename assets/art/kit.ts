import {
  type Art,
  art,
  circle,
  clip,
  darker,
  ellipse,
  fade,
  group,
  horizontal,
  lighter,
  line,
  mix,
  path,
  radial,
  rect,
  type Size,
  stroke,
  vertical,
} from './svg';
import { colour, quality, type Skin, type SkinName, skins } from './tokens';

type Draw = (width: number, height: number) => string;

// ---- Ornaments shared by the surfaces

/** The plum blossom: the mark of the game, on signs, corners and backdrops. */
export function blossom(x: number, y: number, size: number, petal: string, heart: string = colour.sun): string {
  const petals = [0, 72, 144, 216, 288].map((turn) =>
    group(ellipse(0, -size * 0.52, size * 0.36, size * 0.46, petal), { turn }),
  );
  return group(petals.join('') + circle(0, 0, size * 0.2, heart), { x, y });
}

/** Stripes and scallops of a shop awning, `width` wide, whose scallops end at `height`. */
export function awningCloth(width: number, height: number, stripes: number, main: string, other: string): string {
  const step = width / stripes;
  const drop = step / 2;
  const cloth = Array.from({ length: stripes }, (_, index) => {
    const x = index * step;
    const tint = index % 2 ? other : main;
    const shape = `M${x} 0H${x + step}V${height - drop}A${drop} ${drop} 0 0 1 ${x} ${height - drop}Z`;
    return (
      path(shape, vertical(darker(tint, 0.03), tint, `${darker(tint, 0.07)}@80`, lighter(tint, 0.12))) +
      line(
        `M${x + 5} ${height - drop}A${drop - 5} ${drop - 5} 0 0 0 ${x + step - 5} ${height - drop}`,
        fade('#ffffff', 0.55),
        2.5,
      )
    );
  });
  return cloth.join('');
}

/** A raised slab: a darker lip below, a lit face with a fine inner edge. */
function slab(w: number, h: number, r: number, lip: number, face: string, lipColour: string, edge: string): string {
  return (
    rect(0, 0, w, h, r, lipColour) +
    rect(0, 0, w, h - lip, r, face) +
    rect(2, 2, w - 4, h - lip - 4, Math.max(2, r - 2), 'none', stroke(edge, 2.5))
  );
}

// ---- Surfaces

const corner = (x: number, y: number, turn: number): string =>
  group(
    line('M0 22C0 8 8 0 22 0', colour.gold, 2.5) +
      line('M7 20C8 12 12 8 20 7', '#f0cda0', 2) +
      blossom(3, 3, 7.5, '#f6a99b', '#fff0c9'),
    { x, y, turn },
  );

const surfaces: Partial<Record<SkinName, Draw>> = {
  window: (w, h) =>
    rect(0, 4, w, h - 4, 42, '#b9744f') +
    rect(0, 0, w, h - 7, 42, vertical('#ffe9c6', '#f3c08b')) +
    rect(5, 5, w - 10, h - 17, 37, '#e8a878') +
    rect(7, 7, w - 14, h - 21, 35, vertical('#fffdf7', '#fff8ec@30', '#ffeeda')) +
    rect(17, 17, w - 34, h - 41, 26, 'none', stroke('#f4d7b0', 2)) +
    corner(17, 17, 0) +
    corner(w - 17, 17, 90) +
    corner(w - 17, h - 24, 180) +
    corner(17, h - 24, 270),

  sheet: (w, h) =>
    rect(0, 0, w, h + 60, 44, vertical('#ffe9c6', '#f3c08b@30')) +
    rect(0, 6, w, h + 60, 40, vertical('#fffaf1', '#fdecd8@30', '#fbe5cf')),

  card: (w, h) => slab(w, h, 24, 5, vertical('#ffffff', '#fffaf1'), '#e3b98e', '#fff'),
  cardOn: (w, h) =>
    slab(w, h, 24, 5, vertical('#fffdf2', '#ffedc4'), '#e2924a', '#fff') +
    rect(2, 2, w - 4, h - 7, 22, 'none', stroke('#f9a95a', 4)),
  row: (w, h) =>
    slab(w, h, 24, 5, horizontal('#fff1de', '#fffdf8@45', '#fffefb'), '#e3b98e', '#fff') +
    rect(7, 7, w - 14, h - 19, 18, 'none', `${stroke('#f6dfc1', 1.5)}`),
  tray: (w, h) =>
    rect(0, 0, w, h, 22, '#eccba6') +
    rect(0, 3, w, h - 3, 22, '#fffaf0') +
    rect(2, 3, w - 4, h - 6, 20, vertical('#f3dcc2', '#f9e9d6@12', '#fbeedd')),
  plate: (w, h) => rect(0, 0, w, h, h / 2, horizontal('#4a274000', '#4a2740c0@26', '#4a2740c0@74', '#4a274000')),
  bubble: (w, h) =>
    path(
      `M26 2H${w - 26}Q${w - 2} 2 ${w - 2} 26V${h - 44}Q${w - 2} ${h - 20} ${w - 26} ${h - 20}H62L40 ${h - 2}L42 ${h - 20}H26Q2 ${h - 20} 2 ${h - 44}V26Q2 2 26 2Z`,
      vertical('#ffffff', '#fff5e6'),
      stroke('#e5b98c', 3),
    ),
  toast: (w, h) =>
    rect(0, 0, w, h, h / 2, horizontal('#4a274000', '#54304ae0@24', '#54304ae0@76', '#4a274000')) +
    rect(0, 4, w, 2, 0, horizontal('#ffe08a00', '#ffd88a@50', '#ffe08a00')) +
    rect(0, h - 6, w, 2, 0, horizontal('#ffe08a00', '#ffd88a@50', '#ffe08a00')),
  divider: (w, h) =>
    rect(0, h / 2 - 1, w / 2 - 18, 2, 1, horizontal('#e0aa7000', '#e0aa70')) +
    rect(w / 2 + 18, h / 2 - 1, w / 2 - 18, 2, 1, horizontal('#e0aa70', '#e0aa7000')) +
    blossom(w / 2, h / 2, 10, '#f6a08f'),

  awning: (w, h) =>
    rect(0, 40, w, 122, 0, vertical('#4a274050@60', '#4a274000')) +
    [262, w - 262].map((x) => line(`M${x} 96V${h}`, '#a5603c', 7) + line(`M${x} 96V${h}`, '#ffd98c', 3.5)).join('') +
    awningCloth(w, 142, 11, '#f58d84', '#fff1e0') +
    rect(0, 0, w, 40, 0, vertical('#ffffff73', '#ffffff00')),
  sign: (w, h) => {
    const tail = (flip: boolean): string =>
      group(
        path('M4 30H70V88H4L20 59Z', vertical('#cf5a58', '#b9474c')) + path('M70 88L50 88L70 98Z', '#8f3340'),
        flip ? { x: w, flip } : {},
      );
    return (
      tail(false) +
      tail(true) +
      rect(48, 6, w - 96, h - 10, 26, '#a53f45') +
      rect(48, 2, w - 96, h - 12, 26, vertical('#ffe7b4', '#e9a766')) +
      rect(53, 7, w - 106, h - 22, 22, vertical('#ff9f92', '#f4777a@55', '#e8636b')) +
      rect(58, 11, w - 116, (h - 22) * 0.42, 16, vertical('#ffffff70', '#ffffff10')) +
      rect(61, 15, w - 122, h - 38, 16, 'none', stroke('#ffd9b0', 1.6)) +
      blossom(84, h / 2 - 4, 13, '#ffe3cf', '#ffc66b') +
      blossom(w - 84, h / 2 - 4, 13, '#ffe3cf', '#ffc66b')
    );
  },
  heading: (w, h) =>
    rect(0, 0, w, h, h / 2, horizontal('#f7c9a400', '#f9cfae@30', '#f9cfae@70', '#f7c9a400')) +
    blossom(84, h / 2, 11, '#f38d80') +
    blossom(w - 84, h / 2, 11, '#f38d80') +
    line(`M40 ${h / 2}H66M${w - 40} ${h / 2}H${w - 66}`, '#e59a78', 2.5),
};

// ---- Buttons

interface Dye {
  readonly light: string;
  readonly main: string;
  readonly lip: string;
}
const dyes: Record<string, Dye> = {
  Gold: { light: '#ffe08c', main: '#fbab3c', lip: '#cf7424' },
  Coral: { light: '#ffb0a0', main: '#f26f70', lip: '#bd464e' },
  Green: { light: '#a5e6b4', main: '#4fb983', lip: '#2f8a5f' },
  Violet: { light: '#cfbcf6', main: '#9a7fdc', lip: '#6c53b0' },
  Plain: { light: '#fff8ea', main: '#fcdcb6', lip: '#cf9c6c' },
};
const faded: Dye = { light: '#ece3db', main: '#cfc3ba', lip: '#a99c95' };

/** One state of a push button. Pressed, the face sinks into its lip. */
function cushion(w: number, h: number, dye: Dye, pressed = false): string {
  const lip = Math.round(h * 0.09);
  const top = pressed ? lip - 2 : 0;
  const face = h - lip - 2;
  const r = face * 0.46;
  const main = pressed ? darker(dye.main, 0.08) : dye.main;
  return (
    rect(0, 2, w, h - 2, r + 2, dye.lip) +
    rect(0, top, w, face, r, vertical(dye.light, `${mix(dye.light, main, 0.75)}@45`, main)) +
    rect(2.5, top + 2.5, w - 5, face - 5, r - 2.5, 'none', stroke(fade(lighter(dye.light, 0.6), 0.85), 2.5)) +
    rect(r * 0.42, top + 6, w - r * 0.84, face * 0.36, face * 0.18, vertical('#ffffff8c', '#ffffff14')) +
    ellipse(
      r * 0.62,
      top + face * 0.27,
      7,
      3.6,
      '#ffffffd0',
      `transform="rotate(-24 ${r * 0.62} ${top + face * 0.27})"`,
    ) +
    circle(r * 0.36, top + face * 0.46, 2.4, '#ffffffc0')
  );
}

const pushButton =
  (name: string): Draw =>
  (w, h) => {
    const dye = dyes[name] ?? faded;
    return cushion(w, h, dye) + group(cushion(w, h, dye, true), { y: h }) + group(cushion(w, h, faded), { y: h * 2 });
  };

const ball = (size: number, dye: Dye, mark: string): string => {
  const c = size / 2;
  return (
    circle(c, c + 3, c - 3, dye.lip) +
    circle(c, c - 1, c - 3, '#fff6e2') +
    circle(c, c - 1, c - 7, vertical(dye.light, dye.main)) +
    ellipse(c, c * 0.62, c * 0.56, c * 0.3, vertical('#ffffff90', '#ffffff10')) +
    mark
  );
};

const buttons: Partial<Record<SkinName, Draw>> = {
  ...Object.fromEntries(
    Object.keys(dyes).flatMap((name) => [
      [`button${name}`, pushButton(name)],
      [`small${name}`, pushButton(name)],
    ]),
  ),
  close: (w) => {
    const c = w / 2;
    const cross = `M${c - 13} ${c - 14}L${c + 13} ${c + 12}M${c + 13} ${c - 14}L${c - 13} ${c + 12}`;
    return ball(w, dyes.Coral ?? faded, line(cross, '#bd464e', 12) + line(cross, '#fffaee', 7.5));
  },
  back: (w, h) => {
    const arrow = 'M58 26L36 43L58 60';
    return (
      rect(-40, 6, w + 36, h - 8, 40, '#bd464e') +
      rect(-40, 1, w + 36, h - 9, 39, '#fff6e2') +
      rect(-40, 5, w + 32, h - 17, 35, vertical('#ffb0a0', '#f26f70')) +
      rect(-40, 9, w + 24, 26, 14, vertical('#ffffff80', '#ffffff10')) +
      line(arrow, '#bd464e', 14) +
      line(arrow, '#fffaee', 9)
    );
  },
  help: (w) =>
    ball(
      w,
      dyes.Violet ?? faded,
      line(
        `M${w / 2 - 8} ${w / 2 - 8}Q${w / 2 - 7} ${w / 2 - 16} ${w / 2} ${w / 2 - 16}Q${w / 2 + 9} ${w / 2 - 15} ${w / 2 + 8} ${w / 2 - 7}Q${w / 2 + 6} ${w / 2 - 2} ${w / 2} ${w / 2 + 3}`,
        '#fffaee',
        5.5,
      ) + circle(w / 2, w / 2 + 12, 3.4, '#fffaee'),
    ),
  add: (w) =>
    ball(
      w,
      dyes.Green ?? faded,
      line(`M${w / 2 - 9} ${w / 2 - 1}H${w / 2 + 9}M${w / 2} ${w / 2 - 10}V${w / 2 + 8}`, '#fffaee', 6),
    ),
};

// ---- Choosing

const pennant = (w: number, h: number, on: boolean): string =>
  on
    ? rect(0, 3, w, h - 7, 30, '#c4505a') +
      rect(0, 0, w, h - 9, 30, vertical('#ffb3a4', '#f47a78@70', '#ee6d70')) +
      rect(3, 3, w - 6, h - 15, 27, 'none', stroke('#ffd9c8', 2.5)) +
      path(`M${w / 2 - 13} ${h - 10}L${w / 2} ${h}L${w / 2 + 13} ${h - 10}Z`, '#ee6d70') +
      rect(16, 5, w - 32, (h - 10) * 0.34, 12, vertical('#ffffff70', '#ffffff10'))
    : rect(0, 6, w, h - 13, 28, '#e6bf94') +
      rect(0, 4, w, h - 14, 28, vertical('#fffaf0', '#ffeed8')) +
      rect(2, 6, w - 4, h - 18, 26, 'none', stroke('#ffffff', 2));

const sidePennant = (w: number, h: number, on: boolean): string => {
  const shape = `M0 0H${w - 30}Q${w - 4} 0 ${w - 4} 28V${h - 32}Q${w - 4} ${h - 4} ${w - 30} ${h - 4}H0Z`;
  return on
    ? path(shape, '#c4505a', 'transform="translate(0 4)"') +
        path(shape, horizontal('#ffb3a4', '#f0716f')) +
        line(`M0 4H${w - 32}Q${w - 8} 5 ${w - 8} 30V${h - 34}Q${w - 8} ${h - 8} ${w - 32} ${h - 8}H0`, '#ffd9c8', 2.5)
    : path(shape, '#e6bf94', 'transform="translate(0 4)"') +
        path(shape, horizontal('#ffeed8', '#fffaf0')) +
        line(`M0 3H${w - 32}Q${w - 7} 4 ${w - 7} 30V${h - 34}Q${w - 7} ${h - 7} ${w - 32} ${h - 7}H0`, '#fff', 2);
};

const states = (h: number, ...drawn: string[]): string =>
  drawn.map((body, index) => group(body, { y: index * h })).join('');

const tickLine = (x: number, y: number, size: number, width: number, tint: string): string =>
  line(`M${x - size} ${y}L${x - size * 0.25} ${y + size * 0.72}L${x + size} ${y - size * 0.7}`, tint, width);

const box = (on: boolean): string =>
  rect(3, 5, 50, 49, 14, '#d9a877') +
  rect(3, 3, 50, 48, 14, on ? vertical('#a5e6b4', '#4fb983') : vertical('#f3dcc2', '#fffaf0')) +
  rect(3, 3, 50, 48, 14, 'none', stroke(on ? '#fffaee' : '#e2b98f', 3)) +
  (on ? tickLine(28, 27, 13, 11, '#2f8a5f') + tickLine(28, 27, 13, 7, '#fffaee') : '');

const switcher = (on: boolean): string =>
  rect(2, 4, 104, 48, 24, on ? vertical('#3fa673', '#6ccf98') : vertical('#cbb6a6', '#e6d6c8')) +
  rect(2, 4, 104, 48, 24, 'none', stroke('#fffaee', 3)) +
  circle(on ? 80 : 28, 30, 21, '#b58a68') +
  circle(on ? 80 : 28, 27, 21, vertical('#ffffff', '#ffeed8'));

const choices: Partial<Record<SkinName, Draw>> = {
  tab: (w, h) => states(h, pennant(w, h, false), group(pennant(w, h, false), { opacity: 0.8 }), pennant(w, h, true)),
  sideTab: (w, h) =>
    states(h, sidePennant(w, h, false), group(sidePennant(w, h, false), { opacity: 0.8 }), sidePennant(w, h, true)),
  check: (_, h) => states(h, box(false), box(true)),
  radio: (_, h) =>
    states(
      h,
      ...[false, true].map(
        (on) =>
          circle(28, 29, 24, '#d9a877') +
          circle(28, 27, 24, '#fffaf0', stroke('#e2b98f', 3)) +
          (on ? circle(28, 27, 14, vertical('#ffb0a0', '#f26f70')) : ''),
      ),
    ),
  toggle: (_, h) => states(h, switcher(false), switcher(true)),
  input: (w, h) =>
    rect(0, 0, w, h, 24, '#e2b98f') + rect(2.5, 2.5, w - 5, h - 5, 21.5, vertical('#f7e6d0', '#fffdf8@22', '#ffffff')),
};

// ---- Progress

const fill =
  (light: string, main: string): Draw =>
  (w, h) =>
    rect(0, 0, w, h, h / 2, vertical(light, main)) + rect(5, 3, w - 10, h * 0.3, h * 0.15, '#ffffff80');

const progress: Partial<Record<SkinName, Draw>> = {
  barTrack: (w, h) =>
    rect(0, 0, w, h, h / 2, '#fff8ec') + rect(2, 1.5, w - 4, h - 4, h / 2 - 2, vertical('#c99f7c', '#e5c6a4')),
  barGold: fill('#ffe08c', '#f9a03c'),
  barGreen: fill('#b5efbf', '#4fb983'),
  barCoral: fill('#ffb9aa', '#f26f70'),
  knob: (w) =>
    circle(w / 2, w / 2 + 2, w / 2 - 2, '#c97b3b') +
    circle(w / 2, w / 2 - 1, w / 2 - 3, '#fff8e8') +
    circle(w / 2, w / 2 - 1, w / 2 - 9, vertical('#ffe08c', '#f9a03c')) +
    blossom(w / 2, w / 2 - 1, 11, '#fffaee', '#f9a03c'),
  scrollTrack: (w, h) => rect(2, 0, w - 4, h, 4, '#e9cfb180'),
  scrollThumb: (w, h) => rect(1, 0, w - 2, h, 5, horizontal('#f0b98c', '#dd9a6a')),
};

// ---- Marks

export const starShape = (x: number, y: number, r: number): string => {
  const points = Array.from({ length: 10 }, (_, index) => {
    const reach = index % 2 ? r * 0.56 : r;
    const angle = (index * Math.PI) / 5 - Math.PI / 2;
    return `${(x + Math.cos(angle) * reach).toFixed(1)} ${(y + Math.sin(angle) * reach).toFixed(1)}`;
  });
  return `M${points.join('L')}Z`;
};

const marks: Partial<Record<SkinName, Draw>> = {
  dot: (w) =>
    circle(w / 2, w / 2 + 1, w / 2 - 1, '#a9343f80') +
    circle(w / 2, w / 2, w / 2 - 1.5, '#fff') +
    circle(w / 2, w / 2, w / 2 - 4.5, vertical('#ff8a80', '#ef4450')) +
    ellipse(w / 2 - 2, w * 0.34, 6, 3.2, '#ffffffb0'),
  new: (w, h) =>
    path(
      `M8 2H${w - 8}Q${w - 2} 2 ${w - 2} 9V${h - 15}Q${w - 2} ${h - 8} ${w - 8} ${h - 8}H22L14 ${h - 1}L13 ${h - 8}H8Q2 ${h - 8} 2 ${h - 15}V9Q2 2 8 2Z`,
      vertical('#ff8a80', '#ef4450'),
      stroke('#fff', 3),
    ) + line('M14 23V11L24 23V11M40 11H31V23H40M31 17H38M46 11L50 23L54 13L58 23L62 11', '#fff', 3.2),
  up: (w) =>
    circle(w / 2, w / 2, w / 2 - 1, '#fff') +
    circle(w / 2, w / 2, w / 2 - 4, vertical('#a5e6b4', '#3fae75')) +
    line('M20 28V13M13 19L20 12L27 19', '#fff', 4.5),
  lock: () =>
    line('M20 30V21Q20 9 32 9Q44 9 44 21V30', '#8b5a4a', 11) +
    line('M20 30V21Q20 9 32 9Q44 9 44 21V30', '#f6dcc0', 6) +
    rect(10, 27, 44, 33, 10, '#b5652a') +
    rect(10, 25, 44, 31, 10, vertical('#ffe08c', '#f0973a')) +
    rect(13, 28, 38, 25, 8, 'none', stroke('#fff0c0a0', 2)) +
    circle(32, 38, 4.6, '#8b4a2a') +
    rect(30, 39, 4, 10, 2, '#8b4a2a'),
  tick: () => tickLine(32, 27, 20, 17, '#2f8a5f') + tickLine(32, 27, 20, 11, '#7fdc9b'),
  done: () =>
    group(
      circle(0, 0, 45, 'none', `${stroke('#5cb47f', 5)} stroke-dasharray="12 4"`) +
        circle(0, 0, 35, 'none', stroke('#5cb47f', 2.5)) +
        tickLine(0, 1, 18, 9, '#4aa771'),
      { x: 75, y: 55, turn: -14, opacity: 0.9 },
    ),
  star: (w) =>
    path(starShape(w / 2, w / 2 + 1, w / 2 - 3), vertical('#fff0a0', '#ffb62e'), stroke('#c26a1c', 4)) +
    path(starShape(w / 2, w / 2 + 1, w / 2 - 3), vertical('#fff2ad', '#ffb62e')) +
    path(starShape(w / 2 - 2, w / 2 - 2, w / 5), '#fffbe090'),
  starOff: (w) =>
    path(starShape(w / 2, w / 2 + 1, w / 2 - 3), '#d8c2ae', stroke('#b89a84', 4)) +
    path(starShape(w / 2, w / 2 + 1, w / 2 - 3), vertical('#cdb5a2', '#e4d2c2')),
  arrow: () =>
    line('M40 16L20 40L40 64', '#b9474c', 20) +
    line('M40 16L20 40L40 64', '#fffaee', 13) +
    line('M40 16L20 40L40 64', '#f68f86', 7),
};

// ---- Frames

const itemFrame =
  (order: number): Draw =>
  (w) => {
    const main = quality[order] ?? quality[0];
    const light = lighter(main, 0.72);
    const gem =
      order > 2
        ? [
            [8, 8],
            [w - 8, 8],
            [8, w - 12],
            [w - 8, w - 12],
          ]
            .map(([x = 0, y = 0]) =>
              group(rect(-6, -6, 12, 12, 3, lighter(main, 0.55), stroke('#fffaee', 2)), { x, y, turn: 45 }),
            )
            .join('')
        : '';
    return (
      rect(1, 3, w - 2, w - 3, 24, darker(main, 0.35)) +
      rect(1, 0, w - 2, w - 5, 24, vertical(lighter(main, 0.45), main)) +
      rect(4, 3, w - 8, w - 11, 21, 'none', stroke(fade('#ffffff', 0.7), 2)) +
      rect(9, 8, w - 18, w - 21, 17, radial(lighter(main, 0.9), `${light}@55`, mix(light, main, 0.42))) +
      clip(
        rect(9, 8, w - 18, w - 21, 17, '#000'),
        path(`M0 ${w * 0.5}L${w * 0.5} 0H${w * 0.74}L0 ${w * 0.74}Z`, '#ffffff59') +
          path(`M0 ${w * 0.84}L${w * 0.84} 0H${w * 0.9}L0 ${w * 0.9}Z`, '#ffffff40'),
      ) +
      gem
    );
  };

const frames: Partial<Record<SkinName, Draw>> = {
  ...Object.fromEntries(quality.map((_, order) => [`item${order + 1}`, itemFrame(order)])),
  itemEmpty: (w) =>
    rect(1, 1, w - 2, w - 4, 24, '#e6c8a8') +
    rect(4, 5, w - 8, w - 11, 21, vertical('#eed8bf', '#f7e8d6')) +
    line(`M${w / 2 - 14} ${w / 2 - 1}H${w / 2 + 14}M${w / 2} ${w / 2 - 15}V${w / 2 + 13}`, '#dcbd9c', 7),
  avatar: (w) => {
    const c = w / 2;
    const ring = (r: number, width: number, tint: string): string => circle(c, c, r, 'none', stroke(tint, width));
    return (
      ring(c - 9, 13, '#b9683f') +
      ring(c - 10, 10, vertical('#fff0c4', '#f0a95e')) +
      ring(c - 10, 2, '#fffbe8b0') +
      blossom(c, w - 12, 14, '#ff9d90', '#ffe9a8') +
      blossom(c - 22, w - 15, 8, '#ffc4b4') +
      blossom(c + 22, w - 15, 8, '#ffc4b4')
    );
  },
  counter: (w, h) =>
    rect(0, 0, w, h, h / 2, '#fff3dc') + rect(2.5, 2.5, w - 5, h - 5, h / 2 - 2, vertical('#6b4152', '#8a5766')),
  tabBar: (w, h) =>
    rect(0, 0, w, 30, 0, vertical('#4a274000', '#4a274048')) +
    rect(0, 26, w, h, 0, vertical('#ffe2b4', '#e6a265@10')) +
    rect(0, 33, w, h, 0, vertical('#fffaf0', '#ffe9d0')) +
    line(`M0 39H${w}`, '#ffffff', 2) +
    Array.from({ length: 5 }, (_, index) =>
      rect(((index + 1) * w) / 6 - 1, 62, 2, h - 86, 1, vertical('#eac39a00', '#eac39a', '#eac39a00')),
    ).join(''),
  tabBarOn: (w, h) =>
    path(`M8 30Q8 4 34 4H${w - 34}Q${w - 8} 4 ${w - 8} 30V${h}H8Z`, vertical('#ffe2b4', '#e6a265')) +
    path(`M13 32Q13 9 36 9H${w - 36}Q${w - 13} 9 ${w - 13} 32V${h}H13Z`, vertical('#ffb5a5', '#f47a78@70', '#f9968e')) +
    ellipse(w / 2, 58, 54, 50, radial('#fffdf4', '#fff6e8c0@55', '#fff6e800')),
  medal: (w) => {
    const c = w / 2;
    return (
      circle(c, c + 3, c - 4, '#a5586080') +
      circle(c, c - 1, c - 4, vertical('#fff4da', '#eeb478')) +
      circle(c, c - 1, c - 9, radial('#fffdf4', '#ffe9cf@70', '#fbd3b0')) +
      ellipse(c, c * 0.55, c * 0.55, c * 0.28, vertical('#ffffffc0', '#ffffff00'))
    );
  },
  shopPlate: (w, h) =>
    rect(6, 8, w - 12, h - 10, 18, '#8a4b3c') +
    rect(6, 4, w - 12, h - 12, 18, vertical('#ffe7b8', '#dd9a5c')) +
    rect(10, 8, w - 20, h - 20, 15, vertical('#fffdf6', '#ffeed6')),
};

const drawers: Partial<Record<SkinName, Draw>> = {
  ...surfaces,
  ...buttons,
  ...choices,
  ...progress,
  ...marks,
  ...frames,
};

/** A skin of the kit, at its own size or at another. Pictures with states get their height times the states. */
export function skin(name: SkinName, size?: Size): Art {
  const own: Skin = skins[name];
  const { width, height } = own.grid && size ? { width: size.width, height: size.height / (own.states ?? 1) } : own;
  return art(width, height * (own.states ?? 1), drawers[name]?.(width, height) ?? '');
}
