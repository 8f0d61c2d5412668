import { DressHelper } from '#features/wardrobe/dress/DressHelper';
import { DressProxy } from '#features/wardrobe/dress/DressProxy';
import { view } from '#framework/view/view';
import { GuildBargainDialogUI } from '#ui/guildBargain/GuildBargainDialog';

/** Shown after haggling in a guild bargain: the player's character with a line of dialogue. */
export class GuildBargainDialog extends view(GuildBargainDialogUI)<readonly [line: string]> {
  protected override onInitUI(): void {
    const { ui } = this;
    ui.lbDesc.text = this.args[0];
    DressHelper.putModelWithClothes(ui.boxModel, DressProxy.re.getDressClothes());
    ui.on('click', this, () => this.destroy());
  }
}
