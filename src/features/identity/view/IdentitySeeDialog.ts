import { GlobalData } from '#data/player/GlobalData';
import { EFnId } from '#framework/enums/EFnId';
import { BaseMediator } from '#framework/view/BaseMediator';
import { IdentitySeeDialogUI } from '#ui/identity/IdentitySeeDialog';
import { IdentityUtil } from '../IdentityUtil';

/** All levels up to a few above the player's. */
export class IdentitySeeDialog extends BaseMediator<IdentitySeeDialogUI> {
  static override readonly NAME: string = 'IdentitySeeDialog';
  static override readonly fnId: number = EFnId.player;

  override init(): void {
    this.toDialog();
    this.setViewComponent(new IdentitySeeDialogUI());
  }

  protected override onInitUI(): void {
    const levels = IdentityUtil.getPlayerLevelList();
    const own = levels.findIndex(({ level }) => level === GlobalData.player.level);
    this.ui.listSee.array = levels;
    this.ui.listSee.scrollTo(own - 2);
  }
}
