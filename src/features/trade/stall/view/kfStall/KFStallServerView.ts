import type { Label } from '#engine/ui/Label';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type Listens, on } from '#framework/facade/Bodies';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { KFStallServerViewUI } from '#ui/stall/kfStall/KFStallServerView';
import { KFStallMgr } from '../../KFStallMgr';

/** Whose people meet on the night market. */
export class KFStallServerView extends view(KFStallServerViewUI, eOpenRefId.kfStall) {
  override maskAlpha = 0;

  protected override listens(): Listens {
    return on([CmdCode.KfStallInfo], this.updateUI);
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
