/*
 * Fills the shared match result first and then adjusts it for a defeat or a draw, which differ in
 * the title, the fading and the marks. A click on the dialog closes it.
 */
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { CmdBuildingStarNewPKResult, type CmdBuildingStarNewPkMatchRspMsg } from '#protocol/net';
import { BuildingNewStarLoseDialogUI } from '#ui/buildingNewStar/BuildingNewStarLoseDialog';
import { showMatchResult } from './showMatchResult';

const DRAW = 'ui/arena/arena_img_draw.png';

/** Result of an audition match that was lost or ended in a draw. */
export class BuildingNewStarLoseDialog extends view(
  BuildingNewStarLoseDialogUI,
  eOpenRefId.BuildingStar,
)<CmdBuildingStarNewPkMatchRspMsg> {
  protected override onInitUI(): void {
    const { ui } = this;
    const { rankChange, result } = this.args;
    const isDraw = result === CmdBuildingStarNewPKResult.TYPE_PK_DRAW;
    ui.on('click', this, this.destroy);
    showMatchResult(ui, this.args);
    ui.lbRankMun.visible = false;
    ui.labRankName.text = rankText(rankChange);
    // In a draw neither side is faded and both get the same mark. Only a defeat fades the player's
    // side.
    if (isDraw) this.setTitle(Language.evenMatch);
    else ui.mine.fade();
    ui.mine.mark(isDraw ? DRAW : 'ui/arena/arena_img_defeat.png');
    ui.theirs.mark(isDraw ? DRAW : 'ui/arena/arena_img_win.png');
  }
}

/**
 * The sign chooses the label and is then dropped: -2 gives x184 with ":2", and 2 gives x186 with
 * ":2". Zero has a text of its own without a number.
 */
function rankText(change: number): string {
  if (change === 0) return Language.x185;
  return `${change < 0 ? Language.x184 : Language.x186}:${Math.abs(change)}`;
}
