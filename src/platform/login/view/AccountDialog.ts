import { Language } from '#framework/Language';
import { Global } from '#framework/util/Global';
import { ViewMgr } from '#framework/view/ViewMgr';
import { view } from '#framework/view/view';
import { MusicManager } from '#kit/sound/MusicManager';
import { AccountDialogUI } from '#ui/platform/login/AccountDialog';
import { Localization } from '../../edition/Localization';
import { type AccountCredentials, AccountRefusal, lastAccountName, login, register } from '../../sdk/accounts';
import type { ReplyCallback } from '../../sdk/SdkPlatform';
import { talk } from '../talk';
import { showVersions } from './showVersions';

/** Lets testers register an account and log in. The view's argument is a callback for the login result. */
export class AccountDialog extends view(AccountDialogUI)<ReplyCallback> {
  protected override onInitUI(): void {
    const { ui } = this;
    MusicManager.ins().playMusic('denglu');
    Localization.showLogo(ui.imgLogo);
    // The dialog can be closed only if an account is still logged in.
    ui.btnClose.visible = Global.isSdkLogin;
    showVersions(ui);
    ui.inputUsername.text = lastAccountName();
    ui.labReg.on('click', this, () => this.sendAccount(register, () => talk.tip(Language.p512)));
    ui.btnLogin.on('click', this, this.logIn);
    ui.inputUsername.next = ui.inputPassword;
    ui.inputPassword.on('enter', this, this.logIn);
  }

  private logIn(): void {
    if (this.ui.btnLogin.disabled) return;
    void this.sendAccount(login, (result) => {
      this.destroy();
      this.args(result);
    });
  }

  /** Logs in or registers by calling `question`. Then calls `done`, or shows the reason why the service refused. */
  private async sendAccount<T>(
    question: (account: AccountCredentials) => Promise<T>,
    done: (answer: T) => void,
  ): Promise<void> {
    const { ui } = this;
    ui.btnLogin.disabled = true;
    ui.labReg.disabled = true;
    ViewMgr.it.showLoading(true);
    try {
      const answer = await question({ userName: ui.inputUsername.text, password: ui.inputPassword.text });
      if (!ui.destroyed) done(answer);
    } catch (reason) {
      if (!(reason instanceof AccountRefusal)) throw reason;
      talk.tip(reason.text);
    } finally {
      ViewMgr.it.showLoading(false);
      if (!ui.destroyed) {
        ui.btnLogin.disabled = false;
        ui.labReg.disabled = false;
      }
    }
  }
}
