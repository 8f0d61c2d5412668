import type { Label } from '#engine/ui/Label';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { KFStallServerViewUI } from '#ui/stall/kfStall/KFStallServerView';
import { KFStallMgr } from '../../KFStallMgr';

/** Names of the servers whose players compete on the night market. */
export class KFStallServerView extends view(KFStallServerViewUI, eOpenRefId.kfStall) {
  override maskAlpha = 0;

  protected override listens(): EventHandlers {
    return onAny([CmdCode.KfStallInfo], this.updateUI);
  }

  protected override onInitUI(): void {
    const { list } = this.ui;
    list.renderHandler = ({ lblName }: Record<'lblName', Label>, index: number) => {
      lblName.text = list.getItem(index);
    };
  }

  protected override updateUI(): void {
    this.ui.list.array = KFStallMgr.it.serverNames;
  }
}
