import { escapeText } from '#engine/text/markup';
import { ColorConsts } from '#framework/enums/colours';
import { Language } from '#framework/Language';
import { Global } from '#framework/util/Global';
import { ELayerType } from '#framework/view/Layer';
import { LayerManager } from '#framework/view/LayerManager';
import { view } from '#framework/view/view';
import { answer } from '#kit/dialog/answer';
import { CommonAlertDialogUI } from '#ui/kit/dialog/CommonAlertDialog';
import { GameMgr } from '../procedure/GameMgr';

const TICK = 500;
const EXIT_DELAY = 5_000;

/** Covers the game while the connection is being restored. After five seconds, the player can leave. */
export class SocketReconnectDialog extends view(CommonAlertDialogUI) {
  static override readonly NAME: string = 'SocketReconnectDialog';
  private passTime = 0;

  override init(): void {
    super.init();
    this.toDialog(true, false);
  }

  override getLayerType(): ELayerType {
    return ELayerType.Top;
  }

  protected override onInitUI(): void {
    // Hide the busy overlay of earlier requests: it would block the exit button.
    LayerManager.loadLayer.visible = false;
    const { ui } = this;
    ui.htmlContent.align = 'center';
    ui.htmlContent.color = ColorConsts.YELLOW5;
    ui.htmlContent.html = escapeText(Language.p308);
    ui.btnClose.visible = false;
    ui.btnCancel.visible = false;
    ui.btnConfirm.visible = false;
    ui.btnConfirm.label = Language.p309;
    ui.btnConfirm.clickHandler = () => answer(ui.btnConfirm, this, leave);
    ui.timerLoop(TICK, () => this.onTimerLoop());
  }

  protected override onClose(): void {
    LayerManager.loadLayer.visible = true;
  }

  private onTimerLoop(): void {
    this.passTime += TICK;
    const canLeave = this.passTime >= EXIT_DELAY;
    const dots = '.'.repeat((this.passTime / TICK) % 4);
    this.ui.htmlContent.html = escapeText(Language.p308 + dots + (canLeave ? `\n${Language.p310}` : ''));
    this.ui.btnConfirm.visible = canLeave;
  }
}

function leave(): void {
  Global.OPEN_FLAG = 4;
  GameMgr.it.forceExitGame();
}
