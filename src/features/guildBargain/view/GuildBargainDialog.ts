import { view } from '#framework/view/view';
import { GuildBargainDialogUI } from '#ui/guildBargain/GuildBargainDialog';
import { DressHelper } from '../../dress/DressHelper';
import { DressProxy } from '../../dress/DressProxy';

/** She haggles. */
export class GuildBargainDialog extends view(GuildBargainDialogUI)<readonly [line: string]> {
  protected override onInitUI(): void {
    const { ui } = this;
    ui.lbDesc.text = this.args[0];
    DressHelper.putModelWithClothes(ui.boxModel, DressProxy.re.getDressClothes());
    ui.on('click', this, () => this.destroy());
  }
}
