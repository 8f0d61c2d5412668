import { sleepingCat } from '../cat';
import { iconArt } from '../icons';
import { wares } from '../inside/wares';
import { nightOnly } from '../light';
import { blossom } from '../ornaments';
import { brass, shadedCircle, shadedEllipse, shadedLine, shadedPath, shadedRect, wood } from '../solids';
import {
  type Art,
  art,
  circle,
  clip,
  darker,
  drawEach,
  ellipse,
  emissiveGradient,
  glow,
  group,
  lighter,
  line,
  path,
  radialGradient,
  rect,
  stroke,
  verticalGradient,
  withAlpha,
} from '../svg';
import { building } from '../town/buildings';
import {
  chandelier,
  floorBoards,
  pottedPlant,
  rug,
  sofa,
  tallWindow,
  wallLamp,
  wallPaper,
  wardrobe,
} from './furniture';
import { cloud, sceneHeight, tree } from './nature';

const residenceWidth = 1500;
const FLOOR = 930;
const edge = stroke('#a5614a', 4);

const painting = (x: number, y: number, w: number, h: number, tint: string, scene: string): string =>
  rect(x - 12, y - 12, w + 24, h + 24, 8, verticalGradient('#ffe3a8', '#d99a54'), stroke('#b9782f', 3)) +
  rect(x, y, w, h, 4, verticalGradient(lighter(tint, 0.6), tint)) +
  scene;

/** Low table set for two. */
const teaTable = (x: number, y: number): string =>
  group(
    ellipse(0, 62, 150, 16, '#4a274038') +
      line('M-96 10L-104 58M96 10L104 58', '#a5614a', 16) +
      ellipse(0, 12, 148, 34, '#b9785a') +
      ellipse(0, 2, 148, 34, verticalGradient('#ffe3c8', '#e0a878'), edge) +
      ellipse(0, 0, 92, 19, withAlpha('#f47a78', 0.5)) +
      group(iconArt('bouquet').body, { x: -42, y: -92, scale: 0.84 }) +
      drawEach([-116, 52], (at) => group(iconArt('tea').body, { x: at, y: -54, scale: 0.62 })),
    { x, y },
  );

const cushion = (x: number, y: number, tint: string): string =>
  ellipse(x, y + 20, 96, 14, '#4a274030') +
  ellipse(x, y, 90, 27, verticalGradient(lighter(tint, 0.35), tint), stroke(darker(tint, 0.35), 3)) +
  ellipse(x, y - 7, 56, 12, withAlpha('#ffffff', 0.25));

/** Things on the floor in the foreground. */
const nearest = (): string =>
  group(sleepingCat(), { x: 392, y: 1296, scale: 0.94 }) +
  cushion(752, 1432, '#a98be6') +
  teaTable(936, 1398) +
  cushion(1130, 1436, '#5fb6a4') +
  cushion(180, 1420, '#fbc662') +
  group(iconArt('gift').body, { x: 1290, y: 1336, scale: 1.1 }) +
  group(iconArt('silk').body, { x: 60, y: 1322, scale: 1 });

/** Evening light: bright in the middle of the room, dark at the top and bottom. */
const candlelight = (): string =>
  nightOnly(
    ellipse(750, 1200, 620, 230, glow('#ffdc9a80', '#ffb86a00')) +
      rect(0, 0, residenceWidth, 420, 0, verticalGradient('#4a2a6a60', '#4a2a6a00')) +
      rect(0, 1300, residenceWidth, sceneHeight - 1300, 0, verticalGradient('#4a2a6a00', '#4a2a6a58')),
  );

/** The player's living room, without the furniture that opens other views: those pieces are buttons. */
export const residence = (): Art =>
  art(
    residenceWidth,
    sceneHeight,
    wallPaper(residenceWidth, FLOOR, '#f9cfc8') +
      drawEach([120, 1070], (x) => tallWindow(x, 360, 210, 440, '#c4aef2')) +
      tallWindow(630, 320, 240, 480, '#f08f8c') +
      painting(410, 420, 130, 96, '#a9d8e8', group(iconArt('ship').body, { x: 432, y: 424, scale: 0.86 })) +
      painting(1340, 420, 130, 96, '#f9d3b0', group(iconArt('bouquet').body, { x: 1362, y: 424, scale: 0.86 })) +
      floorBoards(residenceWidth, FLOOR, '#dba57c') +
      path(`M610 ${FLOOR}L430 ${sceneHeight}H1070L890 ${FLOOR}Z`, verticalGradient('#fff3c850', '#fff3c800')) +
      drawEach([300, 750, 1200], (x) => chandelier(x, 230)) +
      wallLamp(475, 366) +
      wallLamp(970, 440) +
      wallLamp(1405, 366) +
      group(sofa(0, 0), { x: 232, y: 1080, scale: 0.86 }) +
      rug(750, 1210, 330, 84, '#ee8f8c') +
      pottedPlant(580, 990, 1.1) +
      pottedPlant(924, 990, 1.1) +
      pottedPlant(20, 1300, 1.5) +
      pottedPlant(1480, 1300, 1.5) +
      nearest() +
      candlelight(),
  );

const sewingMachine = (): string =>
  shadedRect(-50, -16, 100, 16, 5, wood) +
  shadedLine('M-26 -88V-76', '#f4708a', 12) +
  shadedPath('M-46 -46V-64Q-46 -78 -32 -78H30Q46 -78 46 -62V-14H20V-46H-22L-26 -36H-42Z', '#4fa89a') +
  line('M-34 -36V-17', '#8a94b0', 4) +
  shadedCircle(50, -58, 12, brass) +
  blossom(4, -62, 9, '#ffe3a0') +
  line('M-16 -62H-10M18 -62H24', '#ffe3a0', 3.4);

const leaf = (x: number, y: number, turn: number): string =>
  group(path('M0 0Q-16 -20 0 -44Q16 -20 0 0Z', verticalGradient('#9ad88e', '#4f9a66')), { x, y, turn });

/** Furniture in the player's living room that opens another view when tapped, 260 x 420. */
const doors: Readonly<Record<string, () => string>> = {
  dress: () => group(wardrobe(0, 0), { x: 30, y: 34 }),

  /** Round table set for two. */
  soulmate: () =>
    ellipse(130, 408, 110, 12, '#4a274038') +
    drawEach([58, 202], (x) => shadedLine(`M${x} 340L${x + (x - 130) * 0.14} 402`, wood, 10)) +
    shadedLine('M130 370V404', wood, 10) +
    shadedPath(
      'M14 300Q8 340 18 358Q34 374 52 364Q70 384 92 372Q112 390 130 376Q148 390 168 372Q190 384 208 364Q226 374 242 358Q252 340 246 300Z',
      '#f58f98',
    ) +
    line('M52 330V360M92 336V368M168 336V368M208 330V360', '#c4506a70', 3) +
    group(iconArt('heart', '#fff0e8').body, { x: 109, y: 330, scale: 0.42 }) +
    shadedEllipse(130, 298, 117, 35, '#ffe6dc') +
    ellipse(130, 297, 98, 26, 'none', `${stroke('#f58f98', 3)} stroke-dasharray="1 9" stroke-linecap="round"`) +
    group(wares.vase(), { x: 130, y: 294, scale: 1.24 }) +
    group(wares.tea('#f47a98'), { x: 56, y: 308, scale: 0.66 }) +
    group(wares.tea('#a98be6'), { x: 204, y: 308, scale: 0.66 }) +
    group(wares.cake('#f79bb4'), { x: 130, y: 326, scale: 0.46 }),

  /** Dressmaker's form and sewing table. */
  workshop: () =>
    ellipse(130, 408, 124, 12, '#4a274038') +
    shadedLine('M72 250V384M72 384L40 402M72 384L104 402', wood, 8) +
    shadedCircle(72, 78, 13, '#f0c8a0') +
    shadedPath('M46 96Q72 110 98 96L106 126L94 164H50L38 126Z', '#a98be6') +
    shadedPath(
      'M50 160H94Q106 214 140 262Q128 276 112 266Q98 282 84 268Q72 282 58 268Q44 282 32 266Q16 276 4 262Q38 214 50 160Z',
      '#bda2f2',
    ) +
    line('M60 176Q52 222 34 256M72 176V262M84 176Q92 222 110 256', '#7a5fc070', 4) +
    drawEach([20, 46, 72, 98, 124], (x) => blossom(x, 256 - Math.abs(x - 72) * 0.06, 8, '#fff3f6', '#ffd460')) +
    shadedLine('M49 162Q72 170 95 162', '#ffd460', 7) +
    line('M54 100Q62 140 56 190M92 100Q84 136 92 176', '#ffe08a', 6) +
    group(
      drawEach([0, 1, 2, 3, 4], (i) => line(`M0 ${i * 16}h5`, '#a8743c', 2)),
      { x: 54, y: 112 },
    ) +
    shadedRect(118, 284, 126, 58, 7, '#f2bd8c') +
    rect(128, 294, 106, 36, 5, 'none', stroke('#d8955f', 2)) +
    shadedCircle(181, 312, 6.5, brass) +
    drawEach([132, 230], (x) => shadedLine(`M${x} 346V402`, wood, 10)) +
    shadedRect(106, 268, 150, 18, 6, '#ffe8cc') +
    group(sewingMachine(), { x: 196, y: 270 }) +
    group(wares.spool('#f4708a'), { x: 130, y: 271, scale: 0.42 }),

  honey: () =>
    group(building('xys').body, { x: 2, y: 106, scale: 0.71 }) +
    shadedPath('M74 378H186L172 412H88Z', '#f08a80') +
    shadedRect(64, 362, 132, 20, 7, '#f7a294') +
    drawEach([102, 130, 158], (x) => blossom(x, 396, 8, '#fff3e4', '#ffd460')),

  /** Glass door to the vegetable beds. */
  farm: () => {
    const arch = 'M36 410V150Q36 40 130 40Q224 40 224 150V410Z';
    return (
      ellipse(130, 410, 124, 9, '#4a274038') +
      clip(
        path(arch, '#000'),
        rect(30, 30, 200, 390, 0, emissiveGradient('#a8dcf6', '#eefae8@60', '#cfeab0')) +
          circle(172, 106, 22, emissiveGradient('#fff6c8', '#ffe08a')) +
          cloud(88, 142, 0.5) +
          path('M30 262Q84 226 140 252T230 240V420H30Z', emissiveGradient('#b4dfa4', '#94cf8e')) +
          tree(70, 272, 0.5, '#86c58a', '#f9b3c2') +
          drawEach(
            [0, 1, 2],
            (i) =>
              path(
                `M${30 - i * 8} ${300 + i * 36}Q130 ${284 + i * 36} ${230 + i * 8} ${300 + i * 36}V${322 + i * 36}H30Z`,
                '#b98060',
              ) +
              drawEach([52, 91, 130, 169, 208], (x) =>
                group(iconArt('sprout').body, { x: x - 15, y: 268 + i * 36, scale: 0.3 }),
              ),
          ),
      ) +
      path(arch, 'none', stroke('#b9785a', 19)) +
      path(arch, 'none', stroke('#fff6ea', 14)) +
      line('M130 46V404M44 214H216', '#b9785a', 11) +
      line('M130 46V404M44 214H216', '#fff6ea', 7) +
      shadedLine('M121 232v26M139 232v26', brass, 4) +
      line('M34 300Q20 220 36 150Q48 60 130 40Q196 42 216 100', '#5fa870', 5) +
      drawEach(
        [
          [32, 268, 80],
          [28, 214, 100],
          [36, 158, 60],
          [56, 98, 110],
          [96, 52, 40],
          [150, 42, 140],
          [196, 70, 70],
        ],
        ([x = 0, y = 0, turn = 0]) => group(leaf(0, 0, turn) + leaf(0, 0, turn - 130), { x, y, scale: 0.62 }),
      ) +
      drawEach(
        [
          [30, 240],
          [32, 184],
          [48, 124],
          [76, 70],
          [124, 42],
          [176, 54],
          [212, 96],
        ],
        ([x = 0, y = 0], i) => blossom(x, y, i % 2 ? 12 : 15, i % 2 ? '#fff0f2' : '#f79bb4', '#ffd460'),
      ) +
      group(wares.oranges(''), { x: 50, y: 414, scale: 0.86 }) +
      group(iconArt('water', '#6fb8e0').body, { x: 170, y: 330, scale: 0.86 })
    );
  },

  /** Model of the estate on a table. */
  manor: () =>
    ellipse(130, 408, 116, 12, '#4a274038') +
    drawEach([52, 208], (x) => shadedLine(`M${x} 346V402`, wood, 10)) +
    shadedRect(40, 344, 180, 16, 5, '#f2bd8c') +
    shadedRect(24, 330, 212, 18, 6, '#ffe8cc') +
    group(building('aa').body, { x: 8, y: 36, scale: 0.68 }) +
    circle(130, 120, 130, radialGradient('#fff3c860', '#fff3c800')),
};

export const homeFurnitureButton = (name: string): Art => art(260, 420, (doors[name] ?? doors.dress!)());
