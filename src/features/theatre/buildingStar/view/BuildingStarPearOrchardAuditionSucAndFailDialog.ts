/*
 * Takes the answer to a started audition, finds the entry for the role played, and shows either
 * the success or the failure box. Both boxes are filled on each update, and the rank alone decides
 * which one is visible.
 */
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Language } from '#framework/Language';
import type { Answer } from '#framework/net/SocketMgr';
import { longToNumber } from '#framework/util/longToNumber';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import type { CmdCode } from '#protocol/codes';
import { BuildingStarPearOrchardAuditionSucAndFailDialogUI } from '#ui/buildingStar/BuildingStarPearOrchardAuditionSucAndFailDialog';
import { showRolePoster } from './onSet';

/** Result of an audition: the player's score, and the rank among all candidates for the role. */
export class BuildingStarPearOrchardAuditionSucAndFailDialog extends view(
  BuildingStarPearOrchardAuditionSucAndFailDialogUI,
  eOpenRefId.BuildingStar,
)<Answer<typeof CmdCode.BuildingStarAuditionStart>> {
  protected override updateUI(): void {
    const { ui } = this;
    const { difficultyRefId, auditionInfo } = this.args;
    const entry = auditionInfo?.playInfo.find((play) => play.difficultyRefId === difficultyRefId);
    // A missing entry becomes -1, which is treated like rank 0: the player has no place, and the
    // failure box appears. Any rank from 1 up counts as a success here, even 50.
    const rank = entry?.myRank ?? -1;
    const score = `${longToNumber(auditionInfo?.lastRecord?.score)}`;
    showRolePoster(ui, difficultyRefId);
    ui.labScore.text = ui.labFailScore.text = score;
    ui.boxSuc.visible = rank > 0;
    ui.boxFail.visible = rank <= 0;
    ui.labRank.text = StringUtil.format(Language.p508, rank);
    ui.labFailRank.text = Language.p174;
  }
}
