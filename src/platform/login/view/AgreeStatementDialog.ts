import { PreDescRefMgr } from '#data/ref/tables/CommonRefs';
import { Markup } from '#engine/text/markup';
import { HtmlBox } from '#engine/ui/HtmlBox';
import { Language } from '#framework/Language';
import { UserLocalStore } from '#framework/util/UserLocalStore';
import { view } from '#framework/view/view';
import { trackTap } from '#kit/dialog/trackTap';
import { AgreeStatementDialogUI } from '#ui/platform/login/AgreeStatementDialog';
import { Localization } from '../../edition/Localization';
import { GameProcedure } from '../../procedure/GameProcedure';
import { SdkPlatform } from '../../sdk/SdkPlatform';
import { talk } from '../talk';

/** Asks for consent to the notice on user rights, once per device. A player who refuses can only leave the game. */
export class AgreeStatementDialog extends view(AgreeStatementDialogUI) {
  /**
   * Whether the player still has to consent on this device. Always false if the edition requires no consent, or if the
   * notice has no text.
   */
  static get isNeeded(): boolean {
    return Localization.mustAgree && !UserLocalStore.getAgreeStatement() && !!permissionNotice();
  }

  protected override onInitUI(): void {
    const { panel, btnOk, btnCancel } = this.ui;
    btnOk.on('click', this, this.onAgree);
    btnCancel.on('click', this, this.onRefuse);
    const text = panel.addChild(new HtmlBox());
    text.fontSize = 24;
    text.leading = 12;
    text.boxWidth = panel.width;
    text.html = Markup.ours(permissionNotice()?.desc ?? '');
    text.on('link', this, (target: string) => talk.describe(Number(target)));
  }

  private onAgree(): void {
    UserLocalStore.setAgreeStatement(true);
    this.destroy();
    GameProcedure.sdkInit();
  }

  private onRefuse(): void {
    trackTap(this.ui.btnCancel, 'CommonAlertDialog');
    talk.ask({
      content: Language.l110,
      title: Language.p307,
      confirm: () => {},
      confirmTitle: Language.l112,
      cancel: () => SdkPlatform.instance.logout({ exitGame: true }, () => {}),
      cancelTitle: Language.l111,
    });
  }
}

const permissionNotice = () => PreDescRefMgr.it.getPreDescRefById(Localization.getAgreeStatement0());
