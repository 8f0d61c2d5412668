/*
 * Builds book pictures as strings of SVG markup, in which later parts paint over earlier ones.
 * `manual` stacks covers, pages, binding and label around the origin, then moves and tilts the
 * whole book at once. Its `mark` has to be centred on the origin too, because it is shifted to
 * (2.5, -12), the middle of the label: -19 + 43 / 2 and -35 + 46 / 2.
 */
import { motifs } from '../motifs';
import { gold, goldLeaf, shadedPath, shadedRect, shine } from '../solids';
import { circle, group, lighter, line, rect, stroke } from '../svg';
import { sign } from './marks';

/** Thread-bound manual. `mark` on its label shows the subject. */
const manual = (tint: string, mark: string): string =>
  group(
    shadedRect(-31, -35, 68, 80, 5, tint) +
      shadedRect(-31, -38, 65, 78, 3, '#fff4de') +
      shadedRect(-37, -43, 66, 80, 5, tint) +
      line('M-25 -40V34', '#fff4de', 2.6) +
      line('M-36 -28H-25M-36 -10H-25M-36 8H-25M-36 24H-25', '#fff4de', 2.6) +
      rect(-19, -35, 43, 46, 4, '#fffaf0', stroke(goldLeaf, 2.6)) +
      group(mark, { x: 2.5, y: -12 }) +
      line('M-12 21H17', lighter(tint, 0.6), 4),
    { x: 51, y: 50, turn: -6 },
  );

/**
 * Centred on the origin, as `manual` expects of a mark. Grid lines and stones share the offset
 * 5.5, so each stone sits on a crossing.
 */
const goBoard =
  rect(-16, -16, 32, 32, 2, '#f3c98a', stroke('#a9713c', 2)) +
  line('M-16 -5.5H16M-16 5.5H16M-5.5 -16V16M5.5 -16V16', '#a9713c', 1.8) +
  circle(-5.5, -5.5, 5, '#4a3a5c') +
  circle(5.5, 5.5, 5, '#4a3a5c') +
  circle(5.5, -5.5, 5, '#fffaf0', stroke('#a9713c', 1.4));

/**
 * `heirloomBook` bypasses `manual`: its coordinates are those of the 100 x 100 frame, so it gets
 * no shift or tilt.
 */
export const books = {
  /** Books that raise a partner's attributes. */
  tradeNotes: manual('#e8806e', motifs.coin(gold)),
  goManual: manual('#6f7fc4', goBoard),
  debateBasics: manual('#4fa9c9', sign('speech', 0, 0, 38)),
  debateMastery: manual('#8d62d9', sign('wisdom', 0, 1, 38)),
  swordWords: manual('#d9606c', sign('duel', 0, 0, 37)),
  herbRecipes: manual('#58ac70', motifs.leaf('#6cbf6a')),
  calmVerses: manual('#9a86d8', motifs.lotus('#f79bb4')),
  /** Books that upgrade partners' skills. */
  accounts: manual('#3f9c8f', sign('scale', 0, 0, 38)),
  secretBook: manual('#5e57a6', sign('key', 0, 0, 38)),
  heirloomBook:
    shadedRect(14, 12, 76, 80, 7, '#b9473f') +
    shadedRect(16, 10, 72, 76, 4, '#fff4de') +
    shadedRect(10, 6, 74, 80, 7, '#e2574f') +
    rect(18, 14, 58, 64, 4, 'none', stroke(goldLeaf, 3)) +
    shadedPath('M10 14Q10 6 18 6H28L10 24ZM84 68V78Q84 86 76 86H66Z', gold, 14) +
    shadedPath('M66 6H76Q84 6 84 14V24ZM28 86H18Q10 86 10 78V68Z', gold, 14) +
    shadedPath('M47 24L63 46L47 68L31 46Z', gold, 30) +
    shadedPath('M47 34L55 46L47 58L39 46Z', '#5cc48c', 18) +
    shadedRect(78, 38, 16, 16, 4, gold) +
    shine('M17 30V44', 3),
} as const;
