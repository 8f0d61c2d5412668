import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { BaseMediator } from '#framework/view/BaseMediator';
import { CmdCode } from '#protocol/codes';
import type { KFStallFreeInfoViewUI } from '#ui/stall/kfStall/KFStallFreeInfoView';
import type { KFStallVO, StallPlace } from '../../KFStallVO';

export interface NightStallArgs {
  readonly stallVo: KFStallVO;
}

/** Base of the dialogs that list the places of a night market stall. */
export abstract class StallPlacesDialog extends BaseMediator<KFStallFreeInfoViewUI, NightStallArgs> {
  protected override listens(): EventHandlers {
    const { KfStallInfo, KfStallUpdateBc, KfStallEnemyListBc } = CmdCode;
    return onAny([KfStallInfo, KfStallUpdateBc, KfStallEnemyListBc], this.updateUI);
  }

  protected get places(): readonly StallPlace[] {
    return this.args.stallVo.stallList;
  }

  protected override updateUI(): void {
    const { stallVo } = this.args;
    this.ui.lbTitle.text = stallVo.ref.name;
    this.ui.stallIcon.dataSource = stallVo;
    this.ui.list.array = this.places;
  }
}
