import { awningCloth, blossom, dialogAwning, dialogFlowers, signBoard } from './ornaments';
import {
  type Art,
  art,
  circle,
  darker,
  drawEach,
  drawMany,
  ellipse,
  group,
  horizontalGradient,
  lighter,
  line,
  lit,
  mix,
  path,
  radialGradient,
  rect,
  type Size,
  stroke,
  verticalGradient,
  withAlpha,
} from './svg';
import { quality, type ScreenMood, type Skin, type SkinName, screenMoods, skins } from './tokens';

type Draw = (width: number, height: number) => string;

/** Raised surface: a light face with a thin inner edge, and a darker lip below. */
function slab(w: number, h: number, r: number, lip: number, face: string, lipColour: string, edge: string): string {
  return (
    rect(0, 0, w, h, r, lipColour) +
    rect(0, 0, w, h - lip, r, face) +
    rect(2, 2, w - 4, h - lip - 4, Math.max(2, r - 2), 'none', stroke(edge, 2.5))
  );
}

/** Awning at the top of a page, with the cords that hold the title sign. */
const awning =
  ({ cloth }: ScreenMood): Draw =>
  (w, h) =>
    rect(0, 40, w, 122, 0, verticalGradient('#4a274050@60', '#4a274000')) +
    drawEach([262, w - 262], (x) => line(`M${x} 96V${h}`, '#a5603c', 7) + line(`M${x} 96V${h}`, '#ffd98c', 3.5)) +
    awningCloth(w, 142, 11, cloth, '#fff1e0') +
    rect(0, 0, w, 40, 0, verticalGradient('#ffffff73', '#ffffff00'));

/** Variants of a skin, one for each colour theme in `screenMoods`: `tab`, `tabViolet`, …. */
const inMoods = (name: string, dress: (mood: ScreenMood) => Draw): Partial<Record<SkinName, Draw>> =>
  Object.fromEntries(Object.entries(screenMoods).map(([mood, look]) => [name + mood, dress(look)]));

const surfaces: Partial<Record<SkinName, Draw>> = {
  // Dark layer behind a dialog: plum instead of black, and lighter in the middle.
  shade: (w, h) => rect(0, 0, w, h, 0, radialGradient('#5a2349a0', '#3a1634c8@55', '#18081af0')),
  window: (w, h) =>
    rect(0, 4, w, h - 4, 40, '#8a4650') +
    rect(0, 0, w, h - 7, 40, verticalGradient('#fff3cf', '#ffd591@30', '#e39a58')) +
    rect(2, 2, w - 4, h - 11, 38, 'none', stroke('#fffbe6c0', 2)) +
    rect(7, 7, w - 14, h - 21, 34, '#cf7f4e') +
    rect(9, 9, w - 18, h - 25, 32, verticalGradient('#fffdf8', '#fff7ea@40', '#ffecd9')) +
    rect(11, 11, w - 22, h - 29, 30, 'none', stroke('#ffffff', 3)),

  sheet: (w, h) =>
    rect(0, 0, w, h + 60, 44, verticalGradient('#ffe9c6', '#f3c08b@30')) +
    rect(0, 6, w, h + 60, 40, verticalGradient('#fffaf1', '#fdecd8@30', '#fbe5cf')),

  card: (w, h) => slab(w, h, 24, 5, verticalGradient('#ffffff', '#fffaf1'), '#e3b98e', '#fff'),
  cardOn: (w, h) =>
    slab(w, h, 24, 5, verticalGradient('#fffdf2', '#ffedc4'), '#e2924a', '#fff') +
    rect(2, 2, w - 4, h - 7, 22, 'none', stroke('#f9a95a', 4)),
  row: (w, h) =>
    slab(w, h, 26, 5, horizontalGradient('#ffeeda', '#fffaf2@24', '#fffefb@50', '#fff8ef'), '#e0b083', '#fff'),
  tray: (w, h) =>
    rect(0, 0, w, h, 22, '#eccba6') +
    rect(0, 3, w, h - 3, 22, '#fffaf0') +
    rect(2, 3, w - 4, h - 6, 20, verticalGradient('#f3dcc2', '#f9e9d6@12', '#fbeedd')),
  plate: (w, h) =>
    rect(0, 0, w, h, h / 2, horizontalGradient('#5a284a00', '#5a284ad8@28', '#5a284ad8@72', '#5a284a00')) +
    drawEach([1.5, h - 3.5], (y) => rect(0, y, w, 2, 0, horizontalGradient('#ffd88a00', '#ffd88ab0@50', '#ffd88a00'))),
  bubble: (w, h) =>
    path(
      `M26 2H${w - 26}Q${w - 2} 2 ${w - 2} 26V${h - 44}Q${w - 2} ${h - 20} ${w - 26} ${h - 20}H62L40 ${h - 2}L42 ${h - 20}H26Q2 ${h - 20} 2 ${h - 44}V26Q2 2 26 2Z`,
      verticalGradient('#ffffff', '#fff5e6'),
      stroke('#e5b98c', 3),
    ),
  toast: (w, h) =>
    rect(24, 8, w - 48, h - 8, h / 2 - 4, '#2e182848') +
    rect(24, 1, w - 48, h - 9, h / 2 - 5, verticalGradient('#ffeebf', '#e0994f')) +
    rect(27.5, 5, w - 55, h - 17, h / 2 - 9, verticalGradient('#8a5270', '#5d3450')) +
    blossom(52, h / 2 - 4, 19, '#ff9db1', '#ffe08a') +
    blossom(w - 52, h / 2 - 4, 19, '#ff9db1', '#ffe08a'),
  divider: (w, h) =>
    rect(0, h / 2 - 1, w / 2 - 18, 2, 1, horizontalGradient('#e0aa7000', '#e0aa70')) +
    rect(w / 2 + 18, h / 2 - 1, w / 2 - 18, 2, 1, horizontalGradient('#e0aa70', '#e0aa7000')) +
    blossom(w / 2, h / 2, 10, '#f6a08f'),

  posy: dialogFlowers,
  ...inMoods('awning', awning),
  ...inMoods('sign', signBoard),
  ...inMoods('valance', dialogAwning),
  heading: (w, h) =>
    rect(0, 0, w, h, h / 2, horizontalGradient('#f7c9a400', '#f9cfae@30', '#f9cfae@70', '#f7c9a400')) +
    blossom(84, h / 2, 11, '#f38d80') +
    blossom(w - 84, h / 2, 11, '#f38d80') +
    line(`M40 ${h / 2}H66M${w - 40} ${h / 2}H${w - 66}`, '#e59a78', 2.5),
};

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

/** Push button in one state. When pressed, its surface moves down over the darker lower edge (`lip`). */
function cushion(w: number, h: number, dye: Dye, pressed = false): string {
  const lip = Math.round(h * 0.085);
  const top = pressed ? lip - 2 : 0;
  const face = h - lip - 2;
  const r = face * 0.48;
  const main = pressed ? darker(dye.main, 0.08) : dye.main;
  return (
    rect(0, 2, w, h - 2, r + 2, darker(dye.lip, 0.12)) +
    rect(1.5, 2, w - 3, h - 5, r, dye.lip) +
    rect(
      0,
      top,
      w,
      face,
      r,
      verticalGradient(lighter(dye.light, 0.2), `${dye.light}@10`, `${main}@72`, mix(main, dye.light, 0.24)),
    ) +
    rect(2, top + 2, w - 4, face - 4, r - 2, 'none', stroke(withAlpha(lighter(dye.light, 0.7), 0.8), 2)) +
    rect(9, top + 5, w - 18, face * 0.4, r * 0.72, verticalGradient('#ffffff8c', '#ffffff12'))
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
    circle(c, c - 1, c - 7, verticalGradient(dye.light, dye.main)) +
    ellipse(c, c * 0.62, c * 0.56, c * 0.3, verticalGradient('#ffffff90', '#ffffff10')) +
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
      rect(-40, 5, w + 32, h - 17, 35, verticalGradient('#ffb0a0', '#f26f70')) +
      rect(-40, 9, w + 24, 26, 14, verticalGradient('#ffffff80', '#ffffff10')) +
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

const sideTabOutline = (w: number, h: number): string =>
  `M0 0H${w - 30}Q${w - 4} 0 ${w - 4} 28V${h - 32}Q${w - 4} ${h - 4} ${w - 30} ${h - 4}H0Z`;

const pennant = (w: number, h: number): string =>
  rect(0, 6, w, h - 13, 28, '#e6bf94') +
  rect(0, 4, w, h - 14, 28, verticalGradient('#fffaf0', '#ffeed8')) +
  rect(2, 6, w - 4, h - 18, 26, 'none', stroke('#ffffff', 2));

const sidePennant = (w: number, h: number): string =>
  path(sideTabOutline(w, h), '#e6bf94', 'transform="translate(0 4)"') +
  path(sideTabOutline(w, h), horizontalGradient('#ffeed8', '#fffaf0')) +
  line(`M0 3H${w - 32}Q${w - 7} 4 ${w - 7} 30V${h - 34}Q${w - 7} ${h - 7} ${w - 32} ${h - 7}H0`, '#fff', 2);

/** Tab while selected, in the colours of the theme. `pennant` draws tabs that aren't selected. */
function openPennant({ board: [light, main, deep] }: ScreenMood, w: number, h: number): string {
  const face = mix(light, main, 0.6);
  return (
    rect(0, 3, w, h - 7, 30, darker(deep, 0.06)) +
    rect(0, 0, w, h - 9, 30, verticalGradient(lighter(light, 0.34), `${mix(light, main, 0.3)}@70`, face)) +
    rect(3, 3, w - 6, h - 15, 27, 'none', stroke(lighter(light, 0.62), 2.5)) +
    path(`M${w / 2 - 13} ${h - 10}L${w / 2} ${h}L${w / 2 + 13} ${h - 10}Z`, face) +
    rect(16, 5, w - 32, (h - 10) * 0.34, 12, verticalGradient('#ffffff70', '#ffffff10'))
  );
}

const openSidePennant = ({ board: [light, main, deep] }: ScreenMood, w: number, h: number): string =>
  path(sideTabOutline(w, h), darker(deep, 0.06), 'transform="translate(0 4)"') +
  path(sideTabOutline(w, h), horizontalGradient(lighter(light, 0.34), mix(light, main, 0.5))) +
  line(
    `M0 4H${w - 32}Q${w - 8} 5 ${w - 8} 30V${h - 34}Q${w - 8} ${h - 8} ${w - 32} ${h - 8}H0`,
    lighter(light, 0.62),
    2.5,
  );

const states = (h: number, ...drawn: string[]): string =>
  drawEach(drawn, (body, index) => group(body, { y: index * h }));

/** Check mark centred at `x`, `y`. `size` is half its width, `width` that of the line. */
export const checkMark = (x: number, y: number, size: number, width: number, tint: string): string =>
  line(`M${x - size} ${y}L${x - size * 0.25} ${y + size * 0.72}L${x + size} ${y - size * 0.7}`, tint, width);

/** Slightly tilted round stamp, for completed and failed tasks. */
const stamp = (mark: string, tint: string): string =>
  group(
    circle(0, 0, 45, 'none', `${stroke(tint, 5)} stroke-dasharray="12 4"`) +
      circle(0, 0, 35, 'none', stroke(tint, 2.5)) +
      mark,
    { x: 75, y: 55, turn: -14, opacity: 0.9 },
  );

const box = (on: boolean): string =>
  rect(3, 5, 50, 49, 14, '#d9a877') +
  rect(3, 3, 50, 48, 14, on ? verticalGradient('#a5e6b4', '#4fb983') : verticalGradient('#f3dcc2', '#fffaf0')) +
  rect(3, 3, 50, 48, 14, 'none', stroke(on ? '#fffaee' : '#e2b98f', 3)) +
  (on ? checkMark(28, 27, 13, 11, '#2f8a5f') + checkMark(28, 27, 13, 7, '#fffaee') : '');

const switcher = (on: boolean): string =>
  rect(2, 4, 104, 48, 24, on ? verticalGradient('#3fa673', '#6ccf98') : verticalGradient('#cbb6a6', '#e6d6c8')) +
  rect(2, 4, 104, 48, 24, 'none', stroke('#fffaee', 3)) +
  circle(on ? 80 : 28, 30, 21, '#b58a68') +
  circle(on ? 80 : 28, 27, 21, verticalGradient('#ffffff', '#ffeed8'));

const choices: Partial<Record<SkinName, Draw>> = {
  ...inMoods('tab', (mood) => (w, h) => {
    const closed = pennant(w, h);
    return states(h, closed, group(closed, { opacity: 0.8 }), openPennant(mood, w, h));
  }),
  ...inMoods('sideTab', (mood) => (w, h) => {
    const closed = sidePennant(w, h);
    return states(h, closed, group(closed, { opacity: 0.8 }), openSidePennant(mood, w, h));
  }),
  check: (_, h) => states(h, box(false), box(true)),
  radio: (_, h) =>
    states(
      h,
      ...[false, true].map(
        (on) =>
          circle(28, 29, 24, '#d9a877') +
          circle(28, 27, 24, '#fffaf0', stroke('#e2b98f', 3)) +
          (on ? circle(28, 27, 14, verticalGradient('#ffb0a0', '#f26f70')) : ''),
      ),
    ),
  toggle: (_, h) => states(h, switcher(false), switcher(true)),
  input: (w, h) =>
    rect(0, 0, w, h, 24, '#e2b98f') +
    rect(2.5, 2.5, w - 5, h - 5, 21.5, verticalGradient('#f7e6d0', '#fffdf8@22', '#ffffff')),
};

const fill =
  (light: string, main: string): Draw =>
  (w, h) =>
    rect(0, 0, w, h, h / 2, verticalGradient(light, main)) + rect(5, 3, w - 10, h * 0.3, h * 0.15, '#ffffff80');

const progress: Partial<Record<SkinName, Draw>> = {
  barTrack: (w, h) =>
    rect(0, 0, w, h, h / 2, '#fff8ec') +
    rect(2, 1.5, w - 4, h - 4, h / 2 - 2, verticalGradient('#cfa988', '#e9d0b4@40', '#f0dcc6')),
  barGold: fill('#ffe08c', '#f9a03c'),
  barGreen: fill('#b5efbf', '#4fb983'),
  barCoral: fill('#ffb9aa', '#f26f70'),
  barViolet: fill('#d6c2fa', '#9a7fdc'),
  knob: (w) =>
    circle(w / 2, w / 2 + 2, w / 2 - 2, '#c97b3b') +
    circle(w / 2, w / 2 - 1, w / 2 - 3, '#fff8e8') +
    circle(w / 2, w / 2 - 1, w / 2 - 9, verticalGradient('#ffe08c', '#f9a03c')) +
    blossom(w / 2, w / 2 - 1, 11, '#fffaee', '#f9a03c'),
  scrollTrack: (w, h) => rect(2, 0, w - 4, h, 4, '#e9cfb180'),
  scrollThumb: (w, h) => rect(1, 0, w - 2, h, 5, horizontalGradient('#f0b98c', '#dd9a6a')),
};

/** SVG path of a five-pointed star, for the attribute `d`. */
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
    circle(w / 2, w / 2, w / 2 - 4.5, verticalGradient('#ff8a80', '#ef4450')) +
    ellipse(w / 2 - 2, w * 0.34, 6, 3.2, '#ffffffb0'),
  new: (w, h) =>
    path(
      `M8 2H${w - 8}Q${w - 2} 2 ${w - 2} 9V${h - 15}Q${w - 2} ${h - 8} ${w - 8} ${h - 8}H22L14 ${h - 1}L13 ${h - 8}H8Q2 ${h - 8} 2 ${h - 15}V9Q2 2 8 2Z`,
      verticalGradient('#ff8a80', '#ef4450'),
      stroke('#fff', 3),
    ) + line('M14 23V11L24 23V11M40 11H31V23H40M31 17H38M46 11L50 23L54 13L58 23L62 11', '#fff', 3.2),
  up: (w) =>
    circle(w / 2, w / 2, w / 2 - 1, '#fff') +
    circle(w / 2, w / 2, w / 2 - 4, verticalGradient('#a5e6b4', '#3fae75')) +
    line('M20 28V13M13 19L20 12L27 19', '#fff', 4.5),
  lock: () =>
    line('M20 30V21Q20 9 32 9Q44 9 44 21V30', '#8b5a4a', 11) +
    line('M20 30V21Q20 9 32 9Q44 9 44 21V30', '#f6dcc0', 6) +
    rect(10, 27, 44, 33, 10, '#b5652a') +
    rect(10, 25, 44, 31, 10, verticalGradient('#ffe08c', '#f0973a')) +
    rect(13, 28, 38, 25, 8, 'none', stroke('#fff0c0a0', 2)) +
    circle(32, 38, 4.6, '#8b4a2a') +
    rect(30, 39, 4, 10, 2, '#8b4a2a'),
  tick: () => checkMark(32, 27, 20, 17, '#2f8a5f') + checkMark(32, 27, 20, 11, '#7fdc9b'),
  done: () => stamp(checkMark(0, 1, 18, 9, '#4aa771'), '#5cb47f'),
  failed: () => stamp(group(line('M-13 -14L13 14M13 -14L-13 14', '#d0505a', 9), { turn: 20 }), '#e0757a'),
  star: (w) =>
    path(starShape(w / 2, w / 2 + 1, w / 2 - 3), verticalGradient('#fff0a0', '#ffb62e'), stroke('#c26a1c', 4)) +
    path(starShape(w / 2, w / 2 + 1, w / 2 - 3), verticalGradient('#fff2ad', '#ffb62e')) +
    path(starShape(w / 2 - 2, w / 2 - 2, w / 5), '#fffbe090'),
  starOff: (w) =>
    path(starShape(w / 2, w / 2 + 1, w / 2 - 3), '#d8c2ae', stroke('#b89a84', 4)) +
    path(starShape(w / 2, w / 2 + 1, w / 2 - 3), verticalGradient('#cdb5a2', '#e4d2c2')),
  arrow: () =>
    line('M40 16L20 40L40 64', '#b9474c', 20) +
    line('M40 16L20 40L40 64', '#fffaee', 13) +
    line('M40 16L20 40L40 64', '#f68f86', 7),
};

const itemFrame =
  (order: number): Draw =>
  (w) => {
    const main = quality[order] ?? quality[0];
    const deep = darker(main, 0.3);
    const clasp = (x: number, y: number): string =>
      group(
        rect(-8, -8, 16, 16, 4, darker(main, 0.45)) + rect(-6.5, -6.5, 13, 13, 3, lit('#fffbe0', '#ffd27a', '#e08f3c')),
        { x, y, turn: 45 },
      );
    const clasps = [
      [10, 10],
      [w - 10, 10],
      [10, w - 14],
      [w - 10, w - 14],
    ];
    return (
      rect(1, 3, w - 2, w - 3, 26, darker(main, 0.48)) +
      rect(1, 0, w - 2, w - 5, 26, verticalGradient(lighter(main, 0.62), `${main}@55`, deep)) +
      rect(3, 2, w - 6, w - 9, 24, 'none', stroke('#ffffffb0', 1.8)) +
      rect(8, 7, w - 16, w - 19, 19, deep) +
      rect(
        9,
        9,
        w - 18,
        w - 21,
        18,
        radialGradient('#ffffff', `${lighter(main, 0.8)}@50`, mix(main, '#ffffff', 0.34)),
      ) +
      ellipse(w / 2, w * 0.76, 36, 7, withAlpha(deep, 0.3)) +
      (order > 2 ? drawEach(clasps, ([x = 0, y = 0]) => clasp(x, y)) : '')
    );
  };

const frames: Partial<Record<SkinName, Draw>> = {
  ...Object.fromEntries(quality.map((_, order) => [`item${order + 1}`, itemFrame(order)])),
  itemEmpty: (w) =>
    rect(3, 3, w - 6, w - 8, 24, verticalGradient('#ecd2b6', '#f4e2cd@30', '#f8ead8')) +
    rect(4, w - 34, w - 8, 29, 22, 'none') +
    blossom(w / 2, w / 2 - 2, 24, '#ffffff70', '#ffffff70'),
  avatar: (w) => {
    const c = w / 2;
    const ring = (r: number, width: number, tint: string): string => circle(c, c, r, 'none', stroke(tint, width));
    return (
      ring(c - 9, 13, '#b9683f') +
      ring(c - 10, 10, verticalGradient('#fff0c4', '#f0a95e')) +
      ring(c - 10, 2, '#fffbe8b0') +
      blossom(c, w - 12, 14, '#ff9d90', '#ffe9a8') +
      blossom(c - 22, w - 15, 8, '#ffc4b4') +
      blossom(c + 22, w - 15, 8, '#ffc4b4')
    );
  },
  counter: (w, h) =>
    rect(0, 0, w, h, h / 2, '#fff3dc') +
    rect(2.5, 2.5, w - 5, h - 5, h / 2 - 2, verticalGradient('#6b4152', '#8a5766')),
  tabBar: (w, h) =>
    rect(0, 0, w, 30, 0, verticalGradient('#4a274000', '#4a274048')) +
    rect(0, 26, w, h, 0, verticalGradient('#ffe2b4', '#e6a265@10')) +
    rect(0, 33, w, h, 0, verticalGradient('#fffaf0', '#ffe9d0')) +
    line(`M0 39H${w}`, '#ffffff', 2) +
    drawMany(5, (index) =>
      rect(((index + 1) * w) / 6 - 1, 62, 2, h - 86, 1, verticalGradient('#eac39a00', '#eac39a', '#eac39a00')),
    ),
  tabBarOn: (w, h) =>
    path(`M8 30Q8 4 34 4H${w - 34}Q${w - 8} 4 ${w - 8} 30V${h}H8Z`, verticalGradient('#ffe2b4', '#e6a265')) +
    path(
      `M13 32Q13 9 36 9H${w - 36}Q${w - 13} 9 ${w - 13} 32V${h}H13Z`,
      verticalGradient('#ffb5a5', '#f47a78@70', '#f9968e'),
    ) +
    ellipse(w / 2, 58, 54, 50, radialGradient('#fffdf4', '#fff6e8c0@55', '#fff6e800')),
  medal: (w) => {
    const c = w / 2;
    return (
      circle(c, c + 3, c - 4, '#a5586080') +
      circle(c, c - 1, c - 4, verticalGradient('#fff4da', '#eeb478')) +
      circle(c, c - 1, c - 9, radialGradient('#fffdf4', '#ffe9cf@70', '#fbd3b0')) +
      ellipse(c, c * 0.55, c * 0.55, c * 0.28, verticalGradient('#ffffffc0', '#ffffff00'))
    );
  },
  shopPlate: (w, h) =>
    rect(6, 8, w - 12, h - 10, 18, '#8a4b3c') +
    rect(6, 4, w - 12, h - 12, 18, verticalGradient('#ffe7b8', '#dd9a5c')) +
    rect(10, 8, w - 20, h - 20, 15, verticalGradient('#fffdf6', '#ffeed6')),
};

const drawers: Partial<Record<SkinName, Draw>> = {
  ...surfaces,
  ...buttons,
  ...choices,
  ...progress,
  ...marks,
  ...frames,
};

/**
 * Draws a skin: the picture of a control such as a button, with the control's states one below the other. `size`
 * replaces the usual size of the whole picture, but only for skins with a `grid`.
 */
export function skin(name: SkinName, size?: Size): Art {
  const own: Skin = skins[name];
  const { width, height } = own.grid && size ? { width: size.width, height: size.height / (own.states ?? 1) } : own;
  return art(width, height * (own.states ?? 1), drawers[name]?.(width, height) ?? '');
}
