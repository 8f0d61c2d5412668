import { hipArm, raisedArm } from '../body';
import { dressedPerson, outfitLayers, without } from '../figure';
import { lookOf } from '../head';
import { type IconName, iconArt } from '../icons';
import { svgText } from '../lettering';
import { blossom } from '../ornaments';
import { eaves } from '../shops/parts';
import { goldLeaf } from '../solids';
import {
  type Art,
  art,
  circle,
  clip,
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
  path,
  radialGradient,
  rect,
  seededRandom,
  stroke,
  verticalGradient,
} from '../svg';
import { bunting, lanterns } from './festive';
import { streetLamp } from './houses';
import { daySky, hills, sceneHeight, sceneTop, skyline, tree } from './nature';
import { redPacket } from './packets';
import { paving, streetScene } from './street';
import { oldTree, wishRibbons } from './wishTree';

const [RED, DEEP] = ['#e8505a', '#c8384a'];
const PAPER = verticalGradient('#fffaf0', '#ffeed2');

const written = (text: string, size: number, x: number, y: number, tint: string): string =>
  svgText(text, size, x, y, `fill="${tint}"`);

/** Backdrop of the packet rain, a mini-game: the player's street with lanterns from roof to roof. */
export const festiveStreet = (): Art =>
  art(
    750,
    sceneHeight,
    streetScene(0).body +
      lanterns([-30, sceneTop + 96], [390, sceneTop + 150], 5, '#f2605a') +
      lanterns([370, sceneTop + 150], [790, sceneTop + 90], 5, '#fbb04e') +
      lanterns([-40, sceneTop + 640], [790, sceneTop + 660], 8, '#f2605a'),
  );

/** Guest on a balcony in the mini-game "packet rain", 280 x 330. Alternate `isUp` to make the guest wave. */
export function guestOnBalcony(seed: string | number, isUp: boolean): Art {
  const look = lookOf(seed);
  const pose = [hipArm, raisedArm({ arm: 92, forearm: isUp ? 104 : 72 })];
  const person = dressedPerson(look, without(outfitLayers(seed, look.man, pose), ['shoes', 'legwear', 'hand']), pose);
  // Draw men smaller and further left, because their arms reach further out.
  const [x, scale] = look.man ? [98, 0.76] : [112, 0.84];
  const rail = (x: number): string => rect(x, 232, 12, 74, 4, horizontalGradient('#f07a6a', DEEP));
  return art(
    280,
    330,
    clip(rect(0, 0, 280, 300, 0, '#000'), group(person, { x, y: 124, scale })) +
      rect(4, 224, 272, 16, 8, verticalGradient('#ffd98c', '#d98a45'), stroke('#a5603c', 2)) +
      drawEach([14, 54, 94, 134, 174, 214, 254], rail) +
      rect(0, 300, 280, 24, 8, verticalGradient('#f3958a', '#b9525c'), stroke('#8f3a4a', 2)) +
      drawEach([46, 140, 234], (x) => blossom(x, 312, 11, '#fff1ee', '#ffc34d')),
  );
}

/** Red packet of the spring festival, 300 x 380. `print` is the drawing on its seal. */
export function springPacket(colour: string, print: string): Art {
  const edge = colour === goldLeaf ? '#e0503c' : goldLeaf;
  return art(
    300,
    380,
    rect(12, 16, 282, 360, 30, '#4a274050') +
      rect(6, 6, 282, 360, 30, verticalGradient(lighter(colour, 0.2), darker(colour, 0.1)), stroke(edge, 6)) +
      clip(
        rect(9, 9, 276, 354, 27, '#000'),
        drawMany(3, (row) =>
          drawMany(3, (column) =>
            blossom(60 + column * 96 + (row % 2) * 48, 236 + row * 52, 16, '#ffffff28', '#ffffff28'),
          ),
        ) + path('M0 0H300V120Q150 232 0 120Z', verticalGradient(lighter(colour, 0.4), colour), stroke(edge, 5)),
      ) +
      circle(147, 186, 64, verticalGradient('#fffbe6', '#ffd37a'), stroke('#b9742e', 4)) +
      circle(147, 186, 52, 'none', stroke('#fff6d0', 4)) +
      print,
  );
}
/** Icons for the seals of spring festival red packets. `springFestivalRedPackRef.tip` contains one of the names. */
export const packetSealIcons: readonly IconName[] = ['flower', 'lantern', 'ingot', 'firework', 'coin', 'tea', 'star'];
export const drawPacketSealIcon = (icon: IconName): string => group(iconArt(icon).body, { x: 107, y: 146, scale: 0.8 });

/** Red packet that falls in the packet rain, a mini-game. Drawn at double size, since near packets are enlarged. */
export const fallingPacket = (isGolden: boolean): Art => {
  const { body } = springPacket(isGolden ? goldLeaf : RED, written(isGolden ? '春' : '福', 78, 147, 214, DEEP));
  return art(600, 760, group(body, { scale: 2 }));
};

/** Red packet that fills a dialog, 600 x 800, with a sheet of paper behind the dialog's text. */
export const springEnvelope = (): Art =>
  art(
    600,
    800,
    redPacket([290, 430]) +
      rect(66, 432, 468, 262, 26, PAPER, stroke(goldLeaf, 4)) +
      drawEach([110, 490], (x) => blossom(x, 694, 22, '#ff9db1', '#ffe08a')),
  );

/** Ring around the sender's portrait on a red packet, 210 x 210. Packets of special days have blossoms on the ring. */
export const packetHeadFrame = (isSpecial: boolean): Art =>
  art(
    210,
    210,
    circle(105, 109, 98, '#4a274040') +
      circle(
        105,
        105,
        98,
        isSpecial ? emissiveGradient('#fff6c8', '#ffb93e') : verticalGradient('#fffaf0', '#ffd9c0'),
        stroke('#b9742e', 3),
      ) +
      (isSpecial
        ? drawEach([0, 45, 90, 135, 180, 225, 270, 315], (turn) =>
            group(blossom(0, -92, 15, '#ff9db1', '#fff6c8'), { x: 105, y: 105, turn }),
          )
        : ''),
  );

/** Chinese characters on a diamond-shaped sheet of red paper, 100 x 100. */
export const paperWord = (text: string): Art =>
  art(
    100,
    100,
    group(
      rect(-33, -30, 68, 68, 7, '#4a274040') +
        rect(-34, -34, 68, 68, 7, verticalGradient('#f4685f', '#d63d4c'), stroke('#a52c40', 3)) +
        rect(-28, -28, 56, 56, 4, 'none', stroke(goldLeaf, 2.5)),
      { x: 50, y: 50, turn: 45 },
    ) + written(text, 46, 50, 67, '#ffe08a'),
  );

/** Backdrop of the spring festival's main view: a snowy square. The view adds a button for each attraction. */
export function springFair(): Art {
  const roll = seededRandom('spring fair');
  const ground = 660;
  const snow = drawMany(90, () =>
    circle(roll.between(0, 750), roll.between(0, sceneHeight), roll.between(2, 5.5), emissiveGradient('#ffffffd0')),
  );
  const drifts = drawMany(12, (i) =>
    ellipse(roll.between(0, 750), ground + 60 + i * 76, roll.between(70, 150), roll.between(10, 20), '#ffffffb0'),
  );
  return art(
    750,
    sceneHeight,
    daySky(750, true) +
      hills(750, 600, 200, '#c9dce8', 'spring hills') +
      skyline(750, ground + 4, '#f0b8b0', 'spring town') +
      drawEach([-10, 760], (x) => tree(x, ground + 24, 1.8, '#d9e6ee', '#f9a5b6')) +
      paving(ground, sceneHeight - ground, 750) +
      drifts +
      drawEach([60, 700], (x) => streetLamp(x, 1010, 1.4)) +
      drawEach([375], (x) => ellipse(x, 1120, 420, 160, glow('#ffd08a50', '#ffb86a00'))) +
      bunting(sceneTop + 210, 750, ['#f47a78', '#ffd98c', '#f9a5b6']) +
      lanterns([-20, sceneTop + 270], [385, sceneTop + 300], 5, '#f2605a') +
      lanterns([365, sceneTop + 300], [770, sceneTop + 270], 5, '#f2605a') +
      snow,
  );
}

const standing = (body: string): string => group(body, { y: -74, scale: 0.44 });

/** Plum tree hung with red packets, 330 x 360. */
export const packetTree = (): Art =>
  art(
    330,
    360,
    ellipse(165, 342, 120, 16, '#4a274050') +
      standing(oldTree({ bark: '#8a5a4c', leaves: ['#ff9db1', '#ffc4d0', '#ffe6ea', '#f27c98'], light: '#fff1f0' })) +
      drawMany(14, (i) =>
        blossom(70 + ((i * 71) % 192), 72 + ((i * 47) % 126), 10 + (i % 3) * 3, '#fff4f2', '#ffc34d'),
      ) +
      drawEach(
        [
          [40, 176],
          [98, 214],
          [165, 190],
          [232, 216],
          [290, 172],
          [126, 116],
          [208, 110],
        ],
        ([x = 0, y = 0], i) =>
          line(`M${x} ${y - 26}V${y}`, '#d98a45', 3) +
          group(springPacket(i % 3 ? RED : goldLeaf, '').body, { x: x - 24, y, scale: 0.16 }),
      ),
  );

/** Old tree hung with ribbons, 330 x 360. */
export const ribbonTree = (): Art =>
  art(
    330,
    360,
    ellipse(165, 342, 120, 16, '#4a274050') +
      standing(
        oldTree({ bark: '#9a6446', leaves: ['#7cc47c', '#a6dc94', '#ffe59a', '#58ab74'], light: '#f6ffd8' }) +
          wishRibbons() +
          line('M318 806Q378 836 438 806', '#e0363f', 20) +
          blossom(378, 826, 24, '#ffd674', '#e0363f'),
      ),
  );

/** Gate with a scroll on each side, 330 x 360. */
export const scrollGate = (): Art =>
  art(
    330,
    360,
    ellipse(165, 346, 156, 13, '#4a274050') +
      rect(40, 110, 250, 226, 4, horizontalGradient('#d9606a', '#b8474f@50', '#96384a')) +
      rect(100, 146, 130, 190, 3, verticalGradient('#b03a48', '#842c40'), stroke('#5d2338', 3)) +
      line('M165 148V336', '#5d2338', 4) +
      drawEach([116, 132, 148, 182, 198, 214], (x) =>
        drawEach([160, 174, 312, 326], (y) => circle(x, y, 3.4, '#ffd98c')),
      ) +
      drawEach([133, 197], (x) => group(paperWord('福').body, { x: x - 26, y: 186, scale: 0.52 })) +
      drawEach([150, 180], (x) => circle(x, 264, 8, 'none', stroke('#ffd98c', 4)) + circle(x, 256, 5, '#e9a545')) +
      drawEach(
        [
          [52, '福来'],
          [240, '春到'],
        ] as const,
        ([x, text]) =>
          rect(x, 146, 38, 176, 4, verticalGradient('#f4685f', '#d63d4c'), stroke(goldLeaf, 3)) +
          written(text[0]!, 30, x + 19, 208, '#ffe08a') +
          written(text[1]!, 30, x + 19, 266, '#ffe08a'),
      ) +
      rect(34, 116, 262, 22, 4, verticalGradient('#5fae8c', '#3f7f74'), stroke('#2f5a5a', 2)) +
      drawMany(9, (i) => blossom(52 + i * 28, 127, 8, '#ffd98c', '#fff6d0')) +
      rect(70, 332, 190, 12, 4, verticalGradient('#f6e6dc', '#c9a9a8'), stroke('#8f6a74', 2)) +
      group(eaves(118, 150, 96, '#4f7fa8'), { x: -15 }) +
      rect(62, 54, 206, 15, 7, verticalGradient('#ffe9b0', '#e9a94c'), stroke('#a5603c', 2)) +
      path(
        'M58 62Q74 40 98 50Q130 36 165 48Q200 36 232 50Q256 40 272 62Q240 56 220 64Q190 56 165 63Q140 56 110 64Q90 56 58 62Z',
        '#ffffff',
      ) +
      rect(108, 92, 114, 44, 7, verticalGradient('#fff0bf', '#ffcf7d'), stroke('#a5603c', 3)) +
      written('万家灯火', 24, 165, 122, '#a52c40') +
      drawEach([30, 300], (x) => group(lantern, { x, y: 122 })),
  );
const lantern =
  circle(0, 30, 30, glow('#ffb86ac0', '#ff9a5a00')) +
  line('M0 0V12', '#a5603c', 3) +
  ellipse(0, 30, 22, 19, emissiveGradient('#ff9a86', '#f2504a'), stroke('#b93c46', 2)) +
  line('M0 50v18', '#f0b060', 4);

/** Hanging sign with the name of an attraction at the spring fair, 76 x 250. Grey while the attraction is closed. */
export const fairSign = (isOpen: boolean): Art => {
  const [top, low, edge] = isOpen ? ['#ff7a70', '#d63d4c', goldLeaf] : ['#d9c3c0', '#b9a09e', '#f3ece6'];
  return art(
    76,
    250,
    line('M38 0V20', '#a5603c', 4) +
      rect(4, 18, 68, 210, 16, verticalGradient(top, low), stroke(edge, 4)) +
      rect(11, 26, 54, 194, 11, 'none', stroke('#ffffff50', 2)) +
      line('M38 228V248', edge, 6),
  );
};

/** Empty hanging scroll, 132 x 400. The view writes the words on it. */
export const hangingScroll = (): Art =>
  art(
    132,
    400,
    line('M30 26L66 4L102 26', '#a5603c', 3) +
      rect(10, 30, 116, 352, 6, '#4a274040') +
      rect(8, 28, 116, 350, 6, verticalGradient('#f4685f', '#c8384a')) +
      drawEach([58, 348], (y) => drawEach([28, 66, 104], (x) => blossom(x, y, 8, '#ffffff38', '#ffffff38'))) +
      rect(22, 74, 88, 258, 4, PAPER, stroke(goldLeaf, 3)) +
      drawEach(
        [22, 372],
        (y) =>
          rect(0, y, 132, 14, 7, verticalGradient('#c98a5a', '#8f5a44')) +
          drawEach([2, 118], (x) => rect(x, y - 2, 12, 18, 5, verticalGradient('#ffe9b0', '#e0a03c'))),
      ),
  );

/** Chest with the bonus for collecting all words in the spring festival, 220 x 200. Shines if `isReady`. */
export const newYearChest = (isReady: boolean): Art =>
  art(
    220,
    200,
    (isReady ? circle(110, 96, 100, radialGradient('#fff3b0f0', '#ffd98a80@50', '#ffd98a00')) : '') +
      ellipse(110, 184, 84, 12, '#4a274040') +
      group(iconArt('chest').body, { x: 30, y: 24, scale: 1.6 }) +
      group(paperWord('福').body, { x: 76, y: 82, scale: 0.68 }),
  );

/** Seal that the player taps to open a red packet, 180 x 180. Grey if the packet is already open. */
export const springPacketSeal = (isOpen: boolean): Art =>
  art(
    180,
    180,
    circle(90, 95, 80, '#4a274050') +
      circle(
        90,
        88,
        80,
        isOpen ? verticalGradient('#efe0d2', '#cbb4a4') : emissiveGradient('#fffdf0', '#ffc34d'),
        stroke('#b9742e', 3),
      ) +
      circle(90, 88, 66, 'none', stroke('#fff3c8', 5)) +
      written(isOpen ? '已拆' : '拆', isOpen ? 50 : 92, 90, isOpen ? 106 : 121, isOpen ? '#9d7f70' : '#c8384a'),
  );

/** Basket with which the player catches falling red packets in a mini-game, 300 x 170. */
export function packetBasket(): Art {
  const side = 'M14 46H286L254 148Q150 170 46 148Z';
  const weave = drawMany(5, (row) =>
    drawMany(15, (i) =>
      rect(
        4 + i * 21 + (row % 2) * 10,
        54 + row * 21,
        20,
        19,
        7,
        verticalGradient('#f6c98a', '#c98748'),
        stroke('#8f5a36', 1.6),
      ),
    ),
  );
  const packet = (x: number, turn: number): string =>
    group(springPacket(turn % 2 ? goldLeaf : RED, '').body, { x, y: 14, scale: 0.17, turn });
  return art(
    300,
    170,
    ellipse(150, 156, 128, 12, '#4a274060') +
      path(side, '#a5683c') +
      clip(
        path(side, '#000'),
        weave + rect(0, 40, 300, 130, 0, horizontalGradient('#7f3a2e50', '#fff3c828@40', '#7f3a2e60')),
      ) +
      path(side, 'none', stroke('#7f4a2e', 4)) +
      ellipse(150, 46, 140, 22, verticalGradient('#7f3a3e', '#a5484a'), stroke('#f0bd6a', 5)) +
      clip(
        path('M10 0H290V46Q280 68 150 68Q20 68 10 46Z', '#000'),
        packet(46, -14) +
          packet(90, 7) +
          packet(146, -8) +
          packet(196, 11) +
          drawEach([40, 136, 236], (x) =>
            circle(x, 56, 13, emissiveGradient('#fff0b0', '#f5ae3c'), stroke('#b9742e', 2)),
          ),
      ) +
      path('M10 46Q12 72 150 72Q288 72 290 46', 'none', stroke('#b9742e', 13)) +
      path('M10 46Q12 72 150 72Q288 72 290 46', 'none', stroke('#ffd98c', 8)) +
      group(paperWord('福').body, { x: 104, y: 66, scale: 0.92 }),
  );
}
