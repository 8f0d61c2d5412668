import { CGuideUid } from '#framework/enums/guide';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { view } from '#framework/view/view';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { SoulmatePlayerMainDialogUI } from '#ui/soulmate/SoulmatePlayerMainDialog';
import { SoulmateProxy } from '../SoulmateProxy';
import { showIntimacy, showSoulmate } from './showSoulmate';

/** Shows a soulmate that the player has met, with a button to invite him home. */
export class SoulmatePlayerMainDialog extends view(SoulmatePlayerMainDialogUI)<
  readonly [soulmate: number, caller?: string]
> {
  protected override listens(): EventHandlers {
    return onAny([CmdCode.SoulmateIntimacyInfoBc, CmdCode.SoulmateChooseFavorite], this.refresh);
  }

  protected override onInitUI(): void {
    const { btnInvite } = this.ui;
    btnInvite.clickHandler = () => submit(btnInvite, () => SoulmateProxy.re.sendSoulmateChooseFavorite(this.args[0]));
    this.isGuideReady = true;
  }

  override collectGuideNode(): void {
    this.setGuideUI(CGuideUid.uid97, this.ui.btnClose);
  }

  protected override updateUI(): void {
    const [id] = this.args;
    showSoulmate(this.ui, id, SoulmateProxy.re.getSoulmateInfo(id)?.clothingRefId);
    this.refresh();
  }

  private refresh(): void {
    const { ui } = this;
    const info = SoulmateProxy.re.getSoulmateInfo(this.args[0]);
    if (!info) return;
    showIntimacy(ui, info);
    const isAtHome = SoulmateProxy.re.getFavorite() === info;
    ui.boxInvite.visible = true;
    ui.btnInvite.visible = !isAtHome;
    ui.lbAtHome.visible = isAtHome;
  }
}
