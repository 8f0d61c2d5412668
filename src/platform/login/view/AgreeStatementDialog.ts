import { PreDescRefMgr } from '#data/ref/tables/CommonRefs';
import { HtmlBox } from '#engine/ui/HtmlBox';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { GameLog } from '#framework/log/loggers';
import { UserLocalStore } from '#framework/util/UserLocalStore';
import { BaseMediator } from '#framework/view/BaseMediator';
import { AgreeStatementDialogUI } from '#ui/login/AgreeStatementDialog';
import { BeMgr } from '../../behaviour/BeMgr';
import { BeTransVO } from '../../behaviour/BeTransVO';
import { Localization } from '../../edition/Localization';
import { GameProcedure } from '../../procedure/GameProcedure';
import { SdkPlatform } from '../../sdk/SdkPlatform';
import { talk } from '../talk';

/** The player accepts the notice on the user's rights, once on this device, or leaves. */
export class AgreeStatementDialog extends BaseMediator<AgreeStatementDialogUI> {
  static override readonly NAME: string = 'AgreeStatementDialog';

  override init(): void {
    this.toDialog(true, false);
    this.setViewComponent(new AgreeStatementDialogUI());
  }

  protected override onInitUI(): void {
    const { panel, btnOk, btnCancel } = this.ui;
    AppFacade.it.sendNotification(NotifyName.OPEN_AGREESTATEMENT);
    const notice = PreDescRefMgr.it.getPreDescRefById(Localization.getAgreeStatement0());
    if (!notice) {
      GameLog.warn('no permission notice is configured');
      this.goOn();
      return;
    }
    btnOk.on('click', this, this.onAgree);
    btnCancel.on('click', this, this.onRefuse);
    const text = panel.addChild(new HtmlBox());
    text.fontSize = 24;
    text.leading = 12;
    text.boxWidth = panel.width;
    text.html = notice.desc;
    text.on('link', this, (target: string) => talk.describe(Number(target)));
  }

  private onAgree(): void {
    UserLocalStore.setAgreeStatement(true);
    this.goOn();
  }

  private onRefuse(): void {
    BeMgr.it.bindView('CommonAlertDialog', BeTransVO.create(this.ui.btnCancel));
    talk.ask({
      content: Language.l110,
      title: Language.p307,
      confirm: () => {},
      confirmTitle: Language.l112,
      cancel: () => SdkPlatform.instance.logout({ exitGame: true }, () => {}),
      cancelTitle: Language.l111,
    });
  }

  private goOn(): void {
    this.destroy();
    GameProcedure.sdkInit();
  }
}
