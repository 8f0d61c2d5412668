import { Language } from '#framework/Language';
import type { RankEntry } from '#kit/cell/RankRow';
import type { RankLiteDialogUI } from '#ui/rank/RankLiteDialog';

interface Ranks {
  readonly title: string;
  /** Label of the score column. */
  readonly type: string;
  readonly rows: readonly RankEntry[];
  readonly own: RankEntry;
  readonly desc?: string;
}

/** Shows a ranking in a dialog with the layout `RankLiteDialogUI`: title, column headers, rows and own row. */
export function showRanks(ui: RankLiteDialogUI, { title, type, rows, own, desc = '' }: Ranks): void {
  ui.lbTitle.text = title;
  ui.lbPlace.text = Language.p183;
  ui.lbName.text = Language.p184;
  ui.lbType.text = type;
  ui.listRank.array = rows;
  ui.boxNone.visible = rows.length === 0;
  ui.lbDesc.text = desc;
  ui.own.show(own);
}
