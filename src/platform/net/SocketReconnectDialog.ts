import { ColorConsts } from '#framework/enums/colours';
import { Language } from '#framework/Language';
import { Global } from '#framework/util/Global';
import { BaseMediator } from '#framework/view/BaseMediator';
import { ELayerType } from '#framework/view/Layer';
import { CommonAlertDialogUI } from '#ui/common/CommonAlertDialog';
import { BeMgr } from '../behaviour/BeMgr';
import { BeTransVO } from '../behaviour/BeTransVO';
import { GameMgr } from '../procedure/GameMgr';

const TICK = 500;
const PATIENCE = 5_000;

/** Stands before everything while the connection is restored. After a while the player may give up. */
export class SocketReconnectDialog extends BaseMediator<CommonAlertDialogUI> {
  static override readonly NAME: string = 'SocketReconnectDialog';
  private passTime = 0;

  override init(): void {
    this.toDialog(true, false);
    this.setViewComponent(new CommonAlertDialogUI());
  }

  override getLayerType(): ELayerType {
    return ELayerType.Top;
  }

  protected override onInitUI(): void {
    const { ui } = this;
    ui.htmlContent.align = 'center';
    ui.htmlContent.color = ColorConsts.YELLOW5;
    ui.htmlContent.html = Language.p308;
    ui.btnClose.visible = false;
    ui.btnCancel.visible = false;
    ui.btnConfirm.visible = false;
    ui.btnConfirm.label = Language.p309;
    ui.btnConfirm.clickHandler = () => this.onClickConfirm();
    ui.timerLoop(TICK, () => this.onTimerLoop());
  }

  private onTimerLoop(): void {
    this.passTime += TICK;
    const canLeave = this.passTime >= PATIENCE;
    const dots = '.'.repeat((this.passTime / TICK) % 4);
    this.ui.htmlContent.html = Language.p308 + dots + (canLeave ? `<br/>${Language.p310}` : '');
    this.ui.btnConfirm.visible = canLeave;
  }

  private onClickConfirm(): void {
    BeMgr.it.bindView(this.mediatorName, BeTransVO.create(this.ui.btnConfirm));
    Global.OPEN_FLAG = 4;
    GameMgr.it.forceExitGame();
  }
}
