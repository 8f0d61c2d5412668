/*
 * Draws containers as SVG markup, back parts first. `brocadeBox` expects a mark centred on the
 * origin, scales it by 0.8 and moves it to (50, 64), the centre of the pale disc on the front. A
 * sign of size 40 thus ends up 32 wide on a disc 40 wide, which leaves a rim of 4 on both sides.
 */
import { motifs } from '../motifs';
import {
  coral,
  gold,
  goldLeaf,
  lilac,
  mint,
  rosePink,
  shadedCircle,
  shadedLine,
  shadedPath,
  shadedRect,
  shine,
  skyBlue,
} from '../solids';
import { group, lighter, line, path, rect, stroke } from '../svg';
import { sign } from './marks';

/** Brocade box with golden corners. `mark` on its front shows the content. */
const brocadeBox = (tint: string, mark: string): string =>
  shadedPath('M18 22H82L94 46H6Z', lighter(tint, 0.22)) +
  line('M24 29H76L82 40H18Z', lighter(tint, 0.7), 2.6) +
  shadedRect(8, 44, 84, 46, 6, tint) +
  rect(15, 51, 70, 32, 4, 'none', stroke(goldLeaf, 2.6)) +
  shadedPath('M8 78V84Q8 90 14 90H24ZM92 78V84Q92 90 86 90H76Z', gold, 14) +
  shadedCircle(50, 64, 20, '#fff3d8') +
  group(mark, { x: 50, y: 64, scale: 0.8 });

/**
 * In the lid of `musicBox` the inner outline runs in the opposite direction to the outer one. That
 * cuts a window into the frame, through which the pale panel drawn before it shows. The sign and
 * the dancer come after the frame and lie on top.
 */
export const boxes = {
  /** Box from which the player chooses one of several items. */
  wishBox: brocadeBox('#ec6a8c', motifs.heart('#f0506c')),
  friendBox: brocadeBox(lilac, sign('partner', 0, 0, 40, skyBlue)),
  studyBox: brocadeBox('#4f9fd0', sign('book', 0, 0, 38)),
  pouch:
    shadedPath('M34 30Q20 12 34 10Q42 18 50 9Q58 18 66 10Q80 12 66 30Z', coral) +
    shadedPath('M34 30H66Q96 56 88 78Q82 92 50 92Q18 92 12 78Q4 56 34 30Z', coral) +
    group(motifs.blossom('#ffe3a8'), { x: 50, y: 64, scale: 1.15 }) +
    shadedLine('M30 31Q50 39 70 31', gold, 5) +
    shadedLine('M70 32Q84 38 82 52', gold, 3) +
    shadedCircle(82, 56, 5, mint) +
    shine('M20 64Q22 54 30 46', 5),
  musicBox:
    path('M14 50L22 12H78L86 50Z', '#fff0f4') +
    shadedPath('M20 10H80L90 52H10ZM27 17L20 46H80L73 17Z', lilac) +
    sign('music', 32, 31, 24, rosePink) +
    line('M56 50V44', gold, 3) +
    shadedPath('M56 30L68 46H44Z', rosePink, 14) +
    shadedCircle(56, 25, 5, '#ffdcc4') +
    shadedRect(8, 50, 84, 38, 7, lilac) +
    rect(15, 57, 70, 24, 4, 'none', stroke('#fff0d2', 2.6)) +
    group(motifs.heart(rosePink), { x: 50, y: 69, scale: 0.55 }) +
    shadedLine('M91 68H94', gold, 4),
} as const;
