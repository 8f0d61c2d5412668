import { rowsOf } from '#assets/rowFiles';
import { parseIds } from '#features/wardrobe/dress/DressRules';
import { writeRows } from '#tools/tables/rowFile';

/**
 * Script that generates the rounds of the fashion competition for one year:
 * `npx tsx src/features/wardrobe/fashionCompetition/rows/competition.ts`
 */

interface Theme {
  readonly title: string;
  /** Id of an occasion. The round recommends clothes that match both the occasion and the style. */
  readonly label: number;
  readonly style: number;
}

const [SWEET, LIVELY, ELEGANT, FRESH, SPLENDID, DASHING] = [1, 2, 3, 4, 5, 6];
const [EVERYDAY, FESTIVAL, SCHOOL, TEA, BANQUET, OUTING] = [1, 2, 3, 4, 5, 6];

const THEMES: readonly Theme[] = [
  { title: '花灯初上', label: FESTIVAL, style: SWEET },
  { title: '春山茶席', label: TEA, style: ELEGANT },
  { title: '萤火露营', label: OUTING, style: LIVELY },
  { title: '月下舞会', label: BANQUET, style: FRESH },
  { title: '雨巷慢行', label: EVERYDAY, style: ELEGANT },
  { title: '晨读时光', label: SCHOOL, style: FRESH },
  { title: '孔雀开屏', label: FESTIVAL, style: SPLENDID },
  { title: '策马踏青', label: OUTING, style: DASHING },
  { title: '金粉之夜', label: BANQUET, style: SPLENDID },
  { title: '码头晴天', label: EVERYDAY, style: DASHING },
  { title: '社团招新', label: SCHOOL, style: SWEET },
  { title: '野餐日和', label: FESTIVAL, style: LIVELY },
];
const ROUNDS = 52;

interface Piece {
  readonly refId: number;
  readonly mainStyleRefId: string;
  readonly labelRefId: number;
  readonly baseClothes?: number;
}

const pieces = rowsOf<Piece>('ClothingRef').sort((a, b) => a.refId - b.refId);

writeRows(
  'FashionCompetitionRoundRef',
  Array.from({ length: ROUNDS }, (_, i) => {
    const { title, label, style } = THEMES[i % THEMES.length]!;
    const fitting = pieces.filter(
      (piece) => !piece.baseClothes && piece.labelRefId === label && parseIds(piece.mainStyleRefId).includes(style),
    );
    return { round: i + 1, open: 1, title, recommend: fitting.map(({ refId }) => refId).join(',') };
  }),
);
