import { PlayerProxy } from '#data/player/PlayerProxy';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { submit } from '#kit/view/tap';
import { UserCDKeyDialogUI } from '#ui/cdk/UserCDKeyDialog';

/** Redeems a gift code that the player types. */
export class UserCDKeyDialog extends view(UserCDKeyDialogUI) {
  protected override onInitUI(): void {
    this.ui.btnSure.clickHandler = () => this.send();
  }

  /** Leaves the dialog open, so that the player can enter another code. */
  private async send(): Promise<void> {
    const { btnSure, inputCode } = this.ui;
    if (!inputCode.text) {
      gameHooks.showTips(Language.p311);
      return;
    }
    const isTaken = await submit(btnSure, async () => {
      await PlayerProxy.re.sendUserCDKey(inputCode.text);
      return true;
    });
    if (isTaken) gameHooks.showTips(Language.codeTaken);
  }
}
