import type { ItemVO } from '#data/item/ItemVO';
import { Timeline } from '#engine/Timeline';
import { EventCenter } from '#framework/facade/EventCenter';
import type { EventHandlers } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { view } from '#framework/view/view';
import { submit } from '#kit/view/tap';
import { GameMgr } from '#platform/procedure/GameMgr';
import { CmdCode } from '#protocol/codes';
import { CdkDialogUI } from '#ui/cdk/CdkDialog';
import { CdkProxy } from '../CdkProxy';

const TURN_MS = 300;
const SHOW_MS = 500;

/** Shows a gift that contains a gift code, and reveals the code. `UserCDKeyDialog` lets the player redeem it. */
export class CdkDialog extends view(CdkDialogUI)<ItemVO> {
  private flip: Timeline | null = null;

  protected override listens(): EventHandlers {
    return { [CmdCode.CdKeyGiftOpen]: this.onOpened };
  }

  protected override onInitUI(): void {
    const { btnOpen, btnCopy, lblCode } = this.ui;
    btnOpen.on('click', this, () => this.open());
    btnCopy.clickHandler = () => GameMgr.it.copyText2Clipboard(lblCode.text);
  }

  protected override updateUI(): void {
    const { ui, args: gift } = this;
    const code = this.code;
    ui.lblDesc.text = gift.itemDesc;
    ui.lblTime.text = StringUtil.format(Language.x140, TimerUtils.format(Number(gift.cdkInfo?.expiration ?? 0)));
    ui.lblCode.text = code;
    ui.boxOpened.visible = code !== '';
    ui.btnOpen.visible = code === '';
  }

  /**
   * Revealed gift code, empty if the gift is still closed. Uses the code in `CdkProxy` if the bag hasn't received it
   * yet.
   */
  private get code(): string {
    const { cdkInfo } = this.args;
    return cdkInfo?.cdkey || CdkProxy.re.getGiftInfo(cdkInfo?.uuid ?? '')?.cdkey || '';
  }

  private open(): void {
    const { btnOpen } = this.ui;
    const { cdkInfo } = this.args;
    if (cdkInfo && this.args.isValidity()) void submit(btnOpen, () => CdkProxy.re.requestCDKeyGiftOpen(cdkInfo.uuid));
    else gameHooks.showTips(Language.x141);
  }

  private onOpened(): void {
    const { ui, code } = this;
    if (!code) {
      this.destroy();
      return;
    }
    if (!ui.btnOpen.visible || this.flip) return;
    ui.lblCode.text = code;
    ui.btnOpen.mouseEnabled = false;
    Object.assign(ui.btnOpen, { alpha: 1, skewY: 0 });
    Object.assign(ui.boxOpened, { visible: true, alpha: 0 });
    this.flip = new Timeline()
      .to(ui.btnOpen, { skewY: 180 }, TURN_MS)
      .to(ui.btnOpen, { skewY: 360, alpha: 0 }, TURN_MS)
      .call(() => {
        ui.btnOpen.visible = false;
      })
      .to(ui.boxOpened, { alpha: 1 }, SHOW_MS)
      .play();
  }

  protected override onClose(): void {
    this.flip?.destroy();
  }

  protected override finalClose(): void {
    EventCenter.eventAll(NotifyName.DIALOG_CLOSE, CdkDialog.NAME);
  }
}
