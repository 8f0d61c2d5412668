/*
 * Presents the role that the player has won and leads on to the contract or gives the role up. The
 * arguments come from the server's audition result and are handed on unchanged to the contract
 * view, while declining needs only their `auditionId`.
 */
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { confirmAction } from '#kit/view/ask';
import { closeAt } from '#kit/view/closeAt';
import { pushView, submit } from '#kit/view/tap';
import type { CmdBuildingStarAuditionResultBC } from '#protocol/net';
import { BuildingStarPearOrchardAuditionSucDialogUI } from '#ui/buildingStar/BuildingStarPearOrchardAuditionSucDialog';
import { BuildingStarProxy } from '../BuildingStarProxy';
import { roleWithPlay, showRolePoster } from './onSet';

/** Offers a role after a successful audition. The player can view the contract or decline. */
export class BuildingStarPearOrchardAuditionSucDialog extends view(
  BuildingStarPearOrchardAuditionSucDialogUI,
  eOpenRefId.BuildingStar,
)<CmdBuildingStarAuditionResultBC> {
  protected override onInitUI(): void {
    const { btnStart, btnGiveup } = this.ui;
    // The offer lasts no longer than the season, so the dialog closes at its end time.
    closeAt(this, BuildingStarProxy.re.buildingStarMainVO.endTime);
    btnStart.clickHandler = () => {
      pushView(btnStart, 'BuildingStarPearOrchardContractView', this.args);
      this.destroy();
    };
    btnGiveup.clickHandler = async () => {
      // Declining sends a request to the server, so the player has to confirm first.
      if (!(await confirmAction(Language.x120))) return;
      const answer = await submit(btnGiveup, () =>
        BuildingStarProxy.re.sendBuildingStarCastGiveUpReq(this.args.auditionId),
      );
      // Without an answer the dialog stays open, and the player can try again.
      if (answer) this.destroy();
    };
  }

  protected override updateUI(): void {
    const { difficultyRefId } = this.args;
    const part = roleWithPlay(difficultyRefId);
    showRolePoster(this.ui, difficultyRefId);
    // If no role or play is found for the id, the label stays empty.
    this.ui.labRole.text = part ? `${part.play.name} · ${part.role.roleName}` : '';
  }
}
