import { PlayerProxy } from '#data/player/PlayerProxy';
import { getConstantRefNumber } from '#data/ref/constants';
import { playerNameError } from '#features/account/player/view/ChangeNameView';
import { gameHooks } from '#framework/hooks';
import { view } from '#framework/view/view';
import { submitText } from '#kit/view/tap';
import { ChangeHomeNameViewUI } from '#ui/home/ChangeHomeNameView';

export class ChangeHomeNameView extends view(ChangeHomeNameViewUI) {
  protected override onInitUI(): void {
    const { inputName, btnOK } = this.ui;
    inputName.text = PlayerProxy.re.homeName;
    btnOK.clickHandler = () => void this.rename();
  }

  private async rename(): Promise<void> {
    const name = this.ui.inputName.text.trim();
    const fault = playerNameError(name, 1, getConstantRefNumber('PLAYER_NICKNAME_MAX_LEN'));
    if (fault) return gameHooks.showTips(fault);
    if (await submitText(this.ui.btnOK, [name], PlayerProxy.re.sendPlayerMansionSave)) this.destroy();
  }
}
