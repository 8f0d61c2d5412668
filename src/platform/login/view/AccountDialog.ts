import { Language } from '#framework/Language';
import { Global } from '#framework/util/Global';
import { ViewMgr } from '#framework/view/ViewMgr';
import { view } from '#framework/view/view';
import { MusicManager } from '#kit/sound/MusicManager';
import { AccountDialogUI } from '#ui/platform/login/AccountDialog';
import { Localization } from '../../edition/Localization';
import { type Account, AccountRefusal, lastName, login, register } from '../../sdk/accounts';
import type { Reply } from '../../sdk/SdkPlatform';
import { talk } from '../talk';
import { showVersions } from './showVersions';

/** Where a test account is made and logs in. Its argument gets the login's result. */
export class AccountDialog extends view(AccountDialogUI)<Reply> {
  protected override onInitUI(): void {
    const { ui } = this;
    MusicManager.ins().playMusic('denglu');
    Localization.showLogo(ui.imgLogo);
    // Whoever is logged in may think better of it.
    ui.btnClose.visible = Global.isSdkLogin;
    showVersions(ui);
    ui.inputUsername.text = lastName();
    ui.labReg.on('click', this, () => this.ask(register, () => talk.tip(Language.p512)));
    ui.btnLogin.on('click', this, this.logIn);
    ui.inputUsername.next = ui.inputPassword;
    ui.inputPassword.on('enter', this, this.logIn);
  }

  private logIn(): void {
    if (this.ui.btnLogin.disabled) return;
    void this.ask(login, (result) => {
      this.destroy();
      this.args(result);
    });
  }

  /** One question at a time; the dialog stays until one is answered with yes. */
  private async ask<T>(question: (account: Account) => Promise<T>, done: (answer: T) => void): Promise<void> {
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
