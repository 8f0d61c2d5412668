/*
 * Draws tickets, slips, cards, letters and packets as SVG markup: a builder makes the tilted paper
 * around the origin and adds a mark. `ticketFor` appends the mark outside the tilted group, so it
 * stays upright and needs coordinates of the 100 x 100 frame. The other builders put it inside the
 * group, so it must be centred on the origin and tilts with the paper. `billet` does not shift its
 * mark, so its signs are given y = 2, the centre of the seal. In the ticket outline, the sweep
 * flag 0 bends both arcs inward; 1 would turn the notches into bumps.
 */
import { starShape } from '../kit';
import { svgText } from '../lettering';
import { motifs } from '../motifs';
import {
  coral,
  gold,
  goldLeaf,
  leaf,
  lilac,
  mint,
  rosePink,
  shadedCircle,
  shadedLine,
  shadedPath,
  shadedRect,
  skyBlue,
} from '../solids';
import { circle, group, lighter, line, path, rect, stroke, verticalGradient } from '../svg';
import { sign } from './marks';

/** Ticket. The drawing `mark` shows what the ticket is for. */
const ticketFor = (tint: string, mark: string): string =>
  group(
    shadedPath('M-42 -27H42V-9A9 9 0 0 0 42 9V27H-42V9A9 9 0 0 0 -42 -9Z', tint) +
      line('M-22 -20V21', '#fffaee', 2.6, 'stroke-dasharray="4 6"') +
      rect(-14, -19, 48, 38, 5, 'none', stroke(lighter(tint, 0.65), 2.4)),
    { x: 48, y: 41, turn: -14, scale: 0.95 },
  ) + mark;

/** Wooden slip for drawing lots, on a cord with a tassel. `mark` is the drawing on its front. */
const lotSlip = (tint: string, mark: string): string =>
  group(
    shadedLine('M-10 -34Q0 -50 10 -34', gold, 2.6) +
      line('M-4 34V44M0 34V47M4 34V44', '#d8433f', 4) +
      shadedPath('M-16 -38H16L27 -27V30H-27V-27Z', tint) +
      path('M-12 -31H12L20 -23V23H-20V-23Z', '#fffaf0', stroke(lighter(tint, 0.5), 2.4)) +
      shadedCircle(0, 32, 5, gold) +
      group(mark, { y: -3, scale: 0.92 }),
    { x: 50, y: 50, turn: 9 },
  );

/** Single-use card. The drawing `mark` shows the card's effect. */
const cardFor = (tint: string, mark: string): string =>
  group(
    shadedRect(-31, -42, 62, 84, 9, tint) +
      rect(-24, -35, 48, 70, 5, verticalGradient('#fffdf6', lighter(tint, 0.72)), stroke(goldLeaf, 2.4)) +
      group(mark, { y: -4 }) +
      line('M-13 26H13', lighter(tint, 0.25), 4),
    { x: 50, y: 50, turn: 7 },
  );

/** Folded letter with `mark` on its round seal. */
const billet = (tint: string, mark: string): string =>
  group(
    shadedRect(-38, -26, 76, 56, 5, tint) +
      rect(-31, -19, 62, 42, 3, 'none', stroke(lighter(tint, 0.6), 2.4)) +
      circle(0, 2, 19, '#fff6e0', stroke(goldLeaf, 3)) +
      mark,
    { x: 50, y: 50, turn: -8 },
  );

/** Red packet with `mark` on its round seal. */
const packet = (mark: string): string =>
  group(
    shadedRect(-30, -42, 60, 84, 8, '#ee5a56') +
      shadedPath('M-30 -34Q-30 -42 -22 -42H22Q30 -42 30 -34V-20Q0 -4 -30 -20Z', '#f4766c') +
      circle(0, 5, 20, '#ffe9ae', stroke('#d9923a', 2.6)) +
      group(mark, { y: 5, scale: 0.86 }) +
      line('M-14 32H14', '#ffd98a', 3.4),
    { x: 50, y: 50, turn: 7 },
  );

/**
 * Placed for `eggTicket` in the 100 x 100 frame, spanning x = 48 to 92 and y = 42 to 94, because
 * `ticketFor` does not move its mark.
 */
const egg = shadedPath(
  'M70 42C84 42 92 60 92 73C92 86 83 94 70 94C57 94 48 86 48 73C48 60 56 42 70 42Z',
  '#fff0d2',
  40,
);

/**
 * Ticket signs cover the lower right of the picture: size 54 at (70, 66) spans x = 43 to 97 and y
 * = 39 to 93. The two income cards share one sign, so the tint alone tells them apart. `tornSlip`
 * does not use `lotSlip`; it repeats the red and the heart colour of `wishSlip`, and both places
 * must change together to keep the pieces matching the whole. The sheet of `deed` has its corner
 * cut from (72, 10) to (86, 24), and the golden triangle drawn next along that cut is the folded
 * corner.
 */
export const papers = {
  recruitTicket: ticketFor(coral, sign('partner', 70, 66, 54, skyBlue)),
  eggTicket: ticketFor(mint, egg + path(starShape(70, 72, 13), rosePink)),
  saleTicket: ticketFor(lilac, sign('dress', 69, 66, 56)),
  giftTicket: ticketFor('#ee5a56', sign('gift', 69, 67, 54, skyBlue)),
  fairTicket: ticketFor(gold, sign('hanger', 69, 66, 58, rosePink)),
  farmTicket: ticketFor(leaf, sign('sprout', 69, 66, 54)),
  shipTicket: ticketFor(skyBlue, sign('ship', 69, 66, 54)),

  joyPacket: packet(svgText('喜', 27, 0, 10, 'fill="#d8433f"')),
  streetPacket: packet(sign('lantern', 0, 0, 34)),
  heartPacket: packet(motifs.heart('#f0506c')),
  fortunePacket: packet(sign('ingot', 0, 0, 36)),

  wishSlip: lotSlip('#e2574f', motifs.heart('#f0647a')),
  starSlip: lotSlip('#5c6cc0', motifs.star(gold)),
  flowerSlip: lotSlip('#e883a6', motifs.blossom('#f0759c')),
  treasureSlip: lotSlip('#d99a3c', sign('chest', 0, 0, 42)),

  /** Piece of a wish slip. Ten pieces make a whole one. */
  tornSlip: group(
    shadedPath('M-18 -28H18L29 -15V10L16 18L8 8L-6 20L-16 10L-29 18V-15Z', '#e2574f') +
      path('M-13 -20H13L21 -11V4L15 9L7 -1L-7 11L-16 1L-21 5V-11Z', '#fffaf0') +
      group(motifs.heart('#f0647a'), { y: -7, scale: 0.56 }) +
      shadedLine('M-10 -26Q0 -42 10 -26', gold, 2.6),
    { x: 50, y: 54, turn: -10, scale: 1.3 },
  ),

  investCard: cardFor(mint, sign('briefcase', 0, 0, 42)),
  silverIncomeCard: cardFor('#86a9cc', sign('money', 0, 1, 50)),
  goldIncomeCard: cardFor(gold, sign('money', 0, 1, 50)),
  trialCard: cardFor(skyBlue, sign('shield', 0, 0, 42)),
  encounterCard: cardFor(lilac, sign('map', 0, 0, 44)),
  projectCard: cardFor(coral, sign('chart', 0, 0, 42)),

  talksBillet: billet('#4f94d0', sign('contract', 0, 2, 27)),
  meritBillet: billet('#e2574f', sign('trophy', 0, 2, 27)),

  /** Title deed of a shop. */
  deed:
    shadedPath('M16 10H72L86 24V92H16Z', '#fff6e0') +
    shadedPath('M72 10V24H86Z', goldLeaf, 14) +
    sign('home', 50, 44, 52) +
    line('M28 76H50M28 84H44', '#dcc0a0', 4) +
    shadedRect(58, 68, 20, 18, 3, '#e2473f') +
    path('M64 73H72M64 77H72M64 81H72', 'none', stroke('#fff0d2', 2)),
} as const;
