import { GlobalData } from '#data/player/GlobalData';
import { EFnId } from '#framework/enums/EFnId';
import type { EventHandlers } from '#framework/facade/EventMap';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { IdentitySeeDialogUI } from '#ui/identity/IdentitySeeDialog';
import { IdentityUtil } from '../IdentityUtil';

/** Lists the player levels and what each of them unlocks: game features, more workers and higher partner levels. */
export class IdentitySeeDialog extends view(IdentitySeeDialogUI, EFnId.player) {
  /** Refreshes the list of levels after a level-up, which can happen in a view opened from this dialog. */
  protected override listens(): EventHandlers {
    return { [CmdCode.LevelUpBc]: this.updateUI };
  }

  protected override updateUI(): void {
    const levels = IdentityUtil.getPlayerLevelList();
    const own = levels.findIndex(({ level }) => level === GlobalData.player.level);
    this.ui.listSee.array = levels;
    this.ui.listSee.scrollTo(own - 2);
  }
}
