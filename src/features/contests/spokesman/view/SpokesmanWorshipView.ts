import { getConstantRefValue } from '#data/ref/constants';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { SpokesmanWorshipViewUI } from '#ui/spokesman/SpokesmanWorshipView';
import { SpokesmanProxy } from '../SpokesmanProxy';

/** Shows the spokesman's greeting after the player has worshipped the spokesman, which is possible once a day. */
export class SpokesmanWorshipView extends view(SpokesmanWorshipViewUI, eOpenRefId.spokesman) {
  protected override onInitUI(): void {
    const { ui } = this;
    const { playerName = '', declaration = '', clothingRefIds = [] } = SpokesmanProxy.re.curVO ?? {};
    ui.lbName.text = playerName;
    ui.lbDesc.text = declaration || getConstantRefValue('DEFAULT_AUTOGRAPH');
    void ui.boxRole.wear(clothingRefIds);
    this.setFemaleBg(clothingRefIds);
    ui.on('click', this, this.destroy);
  }
}
