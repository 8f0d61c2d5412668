import { AppFacade } from '#framework/facade/AppFacade';
import { VZNotifyName } from '#framework/facade/VZNotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { LoginUI } from '#ui/platform/plainLogin/Login';
import { LoginProxy } from '../LoginProxy';

/** Logs in with a name and a password, or registers a new account. */
export class LoginMediator extends view(LoginUI) {
  static override readonly NAME: string = 'LoginMediator';

  protected override onInitUI(): void {
    const { btnReg, btnLogin, btnClose, username, password, records } = this.ui;
    const { re } = LoginProxy;
    const names = Object.keys(re.records);
    // Hide the close button: the player can't continue without an account.
    btnClose.visible = false;
    btnReg.on('click', this, () => this.sendAccount((...typed) => re.reqRegAccount(...typed)));
    btnLogin.on('click', this, () => this.sendAccount((...typed) => re.reqLoginAccount(...typed)));
    username.next = password;
    password.on('enter', this, () => this.sendAccount((...typed) => re.reqLoginAccount(...typed)));
    records.visible = names.length > 0;
    records.selectHandler = () => {
      username.text = records.selectedLabel;
      password.text = '';
    };
    records.labels = names;
    records.selectedIndex = names.length - 1;
  }

  /** Logs in or registers by calling `question`. Then closes the view, or shows the reason why the service refused. */
  private async sendAccount(question: (name: string, password: string) => Promise<string>): Promise<void> {
    const { username, password, btnReg, btnLogin } = this.ui;
    if (btnLogin.disabled) return;
    if (!username.text || !password.text) {
      gameHooks.showTips(Language.p513);
      return;
    }
    btnReg.disabled = btnLogin.disabled = true;
    const refusal = await question(username.text, password.text);
    if (this.ui.destroyed) return;
    btnReg.disabled = btnLogin.disabled = false;
    if (refusal) gameHooks.showTips(refusal);
    else {
      this.destroy();
      AppFacade.it.sendNotification(VZNotifyName.LoginAccountCmp);
    }
  }
}
