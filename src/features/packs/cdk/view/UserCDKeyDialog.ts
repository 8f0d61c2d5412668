import { PlayerProxy } from '#data/player/PlayerProxy';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { submit } from '#kit/view/tap';
import { UserCDKeyDialogUI } from '#ui/cdk/UserCDKeyDialog';

/** Lets the player enter a gift code to get its reward. */
export class UserCDKeyDialog extends view(UserCDKeyDialogUI) {
  protected override onInitUI(): void {
    this.ui.btnSure.clickHandler = () => this.send();
  }

  /** Redeems the code. The dialog stays open, so that the player can enter another one. */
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
