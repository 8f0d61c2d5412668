import { sleepingCat } from '../cat';
import { iconArt } from '../icons';
import { afterDark } from '../light';
import { blossom } from '../ornaments';
import {
  type Art,
  art,
  circle,
  darker,
  each,
  ellipse,
  fade,
  glow,
  group,
  lamp,
  lighter,
  line,
  path,
  radial,
  rect,
  stroke,
  vertical,
} from '../svg';
import { building } from '../town/buildings';
import { chandelier, floorBoards, potted, rug, sofa, tallWindow, wallLamp, wallPaper, wardrobe } from './furniture';
import { sceneHeight } from './nature';
import { hedge } from './plants';

const residenceWidth = 1500;
const FLOOR = 930;
const edge = stroke('#a5614a', 4);

const painting = (x: number, y: number, w: number, h: number, tint: string, scene: string): string =>
  rect(x - 12, y - 12, w + 24, h + 24, 8, vertical('#ffe3a8', '#d99a54'), stroke('#b9782f', 3)) +
  rect(x, y, w, h, 4, vertical(lighter(tint, 0.6), tint)) +
  scene;

/** A low table, laid for two. */
const teaTable = (x: number, y: number): string =>
  group(
    ellipse(0, 62, 150, 16, '#4a274038') +
      line('M-96 10L-104 58M96 10L104 58', '#a5614a', 16) +
      ellipse(0, 12, 148, 34, '#b9785a') +
      ellipse(0, 2, 148, 34, vertical('#ffe3c8', '#e0a878'), edge) +
      ellipse(0, 0, 92, 19, fade('#f47a78', 0.5)) +
      group(iconArt('bouquet').body, { x: -42, y: -92, scale: 0.84 }) +
      each([-116, 52], (at) => group(iconArt('tea').body, { x: at, y: -54, scale: 0.62 })),
    { x, y },
  );

const cushion = (x: number, y: number, tint: string): string =>
  ellipse(x, y + 20, 96, 14, '#4a274030') +
  ellipse(x, y, 90, 27, vertical(lighter(tint, 0.35), tint), stroke(darker(tint, 0.35), 3)) +
  ellipse(x, y - 7, 56, 12, fade('#ffffff', 0.25));

/** What lies on the floor before the rug, nearest to the viewer. */
const nearest = (): string =>
  group(sleepingCat(), { x: 392, y: 1296, scale: 0.94 }) +
  cushion(752, 1432, '#a98be6') +
  teaTable(936, 1398) +
  cushion(1130, 1436, '#5fb6a4') +
  cushion(180, 1420, '#fbc662') +
  group(iconArt('gift').body, { x: 1290, y: 1336, scale: 1.1 }) +
  group(iconArt('silk').body, { x: 60, y: 1322, scale: 1 });

/** Candlelight gathers in the middle of the room. */
const candlelight = (): string =>
  afterDark(
    ellipse(750, 1200, 620, 230, glow('#ffdc9a80', '#ffb86a00')) +
      rect(0, 0, residenceWidth, 420, 0, vertical('#4a2a6a60', '#4a2a6a00')) +
      rect(0, 1300, residenceWidth, sceneHeight - 1300, 0, vertical('#4a2a6a00', '#4a2a6a58')),
  );

/** Her living room, with all doors to the rest of the house left out. */
export const residence = (): Art =>
  art(
    residenceWidth,
    sceneHeight,
    wallPaper(residenceWidth, FLOOR, '#f9cfc8') +
      each([120, 1070], (x) => tallWindow(x, 360, 210, 440, '#c4aef2')) +
      tallWindow(630, 320, 240, 480, '#f08f8c') +
      painting(410, 420, 130, 96, '#a9d8e8', group(iconArt('ship').body, { x: 432, y: 424, scale: 0.86 })) +
      painting(1340, 420, 130, 96, '#f9d3b0', group(iconArt('bouquet').body, { x: 1362, y: 424, scale: 0.86 })) +
      floorBoards(residenceWidth, FLOOR, '#dba57c') +
      path(`M610 ${FLOOR}L430 ${sceneHeight}H1070L890 ${FLOOR}Z`, vertical('#fff3c850', '#fff3c800')) +
      each([300, 750, 1200], (x) => chandelier(x, 230)) +
      wallLamp(475, 366) +
      wallLamp(970, 440) +
      wallLamp(1405, 366) +
      group(sofa(0, 0), { x: 232, y: 1080, scale: 0.86 }) +
      rug(750, 1210, 330, 84, '#ee8f8c') +
      potted(580, 990, 1.1) +
      potted(924, 990, 1.1) +
      potted(20, 1300, 1.5) +
      potted(1480, 1300, 1.5) +
      nearest() +
      candlelight(),
  );

const leaf = (x: number, y: number, turn: number): string =>
  group(path('M0 0Q-16 -20 0 -44Q16 -20 0 0Z', vertical('#9ad88e', '#4f9a66')), { x, y, turn });

/** Furniture that leads somewhere, 260 x 420; it stands on its lower edge. */
const doors: Readonly<Record<string, () => string>> = {
  dress: () => group(wardrobe(0, 0), { x: 30, y: 34 }),

  soulmate: () =>
    ellipse(130, 408, 110, 12, '#4a274038') +
    line('M60 300L44 404M200 300L216 404M130 300V404', '#b9785a', 13) +
    ellipse(130, 296, 118, 34, vertical('#ffe3c8', '#e0a878'), edge) +
    group(iconArt('tea').body, { x: 24, y: 212, scale: 0.7 }) +
    group(iconArt('tea').body, { x: 166, y: 212, scale: 0.7 }) +
    group(iconArt('bouquet').body, { x: 78, y: 150, scale: 1.04 }) +
    group(iconArt('heart').body, { x: 104, y: 92, scale: 0.5 }),

  workshop: () => {
    const form = (x: number, tint: string): string =>
      group(
        line('M0 150V300M-34 306L0 288L34 306', '#a5705a', 8) +
          path(
            'M-26 0Q0 14 26 0L36 30L26 62Q66 110 70 168Q0 190 -70 168Q-66 110 -26 62L-36 30Z',
            vertical(lighter(tint, 0.4), tint),
            stroke(darker(tint, 0.4), 3),
          ) +
          blossom(16, 40, 12, '#ffffff') +
          circle(0, -16, 13, '#e9c9a8', edge),
        { x, y: 96 },
      );
    return (
      ellipse(130, 408, 124, 12, '#4a274038') +
      form(74, '#a98be6') +
      rect(96, 262, 160, 18, 6, vertical('#fffaf0', '#f0d2b0'), edge) +
      rect(104, 280, 144, 60, 8, vertical('#ffe3c8', '#e9b48c'), edge) +
      line('M118 342V404M236 342V404', '#c98a68', 13) +
      group(iconArt('scissors').body, { x: 106, y: 204, scale: 0.6 }) +
      group(iconArt('silk').body, { x: 176, y: 190, scale: 0.76 })
    );
  },

  honey: () =>
    group(building('xys').body, { x: 2, y: 84, scale: 0.71 }) +
    path('M70 372H190L174 410H86Z', vertical('#ffb9a8', '#e0706c'), stroke('#b9474c', 3)),

  /** A glass door to the beds behind the house. */
  farm: () =>
    path('M36 410V150Q36 40 130 40Q224 40 224 150V410Z', lamp('#d2f2fa', '#f2fbe0'), stroke('#cfa183', 18)) +
    hedge(52, 352, 156, '#7fc084', '#f9a5b6') +
    each([76, 130, 184], (x, i) => leaf(x, 372, -18 + i * 18) + leaf(x, 372, 20 - i * 14)) +
    path('M36 410V150Q36 40 130 40Q224 40 224 150V410Z', 'none', stroke('#fffaf2', 11)) +
    line('M130 44V406M42 210H218', '#fffaf2', 8) +
    group(iconArt('fruit').body, { x: 8, y: 336, scale: 0.72 }) +
    group(iconArt('sprout').body, { x: 182, y: 330, scale: 0.76 }),

  /** A dolls' house of the whole estate. */
  manor: () =>
    ellipse(130, 408, 116, 12, '#4a274038') +
    rect(28, 330, 204, 20, 6, vertical('#fffaf0', '#f0d2b0'), edge) +
    line('M52 352V404M208 352V404', '#c98a68', 13) +
    group(building('aa').body, { x: 8, y: 36, scale: 0.68 }) +
    circle(130, 120, 130, radial('#fff3c860', '#fff3c800')),
};

export const homeDoor = (name: string): Art => art(260, 420, (doors[name] ?? doors.dress!)());
