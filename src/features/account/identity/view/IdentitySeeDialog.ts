import { GlobalData } from '#data/player/GlobalData';
import { EFnId } from '#framework/enums/EFnId';
import type { EventHandlers } from '#framework/facade/EventMap';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { IdentitySeeDialogUI } from '#ui/identity/IdentitySeeDialog';
import { IdentityUtil } from '../IdentityUtil';

/** Lists all levels up to a few above the player's. */
export class IdentitySeeDialog extends view(IdentitySeeDialogUI, EFnId.player) {
  /** The player can reach a new level in a view that was opened from this list. */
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
