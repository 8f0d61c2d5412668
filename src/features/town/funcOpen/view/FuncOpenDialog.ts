import { type FunctionOpenRef, FunctionOpenRefMgr } from '#data/ref/tables/CommonRefs';
import { ease } from '#engine/ease';
import { Skeleton } from '#engine/skeleton/Skeleton';
import { tween } from '#engine/Tween';
import type { MainCityView } from '#features/town/mainCity/view/MainCityView';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { PathUtil } from '#framework/util/PathUtil';
import { ViewMgr } from '#framework/view/ViewMgr';
import { view } from '#framework/view/view';
import { FuncOpenDialogUI } from '#ui/funcOpen/FuncOpenDialog';

const FLIGHT_MS = 1000;
const TOP_RIGHT = { x: 750, y: 0 };

/** Dialog that announces a newly unlocked game feature, whose icon then flies to the main city. */
export class FuncOpenDialog extends view(FuncOpenDialogUI)<number> {
  /** Opacity of the dark layer behind the dialog. Above the default, because the dialog has no background. */
  override maskAlpha = 0.88;
  private isFlying = false;

  private get row(): FunctionOpenRef | null {
    return FunctionOpenRefMgr.it.getFunctionOpenRefById(this.args);
  }

  protected override onInitUI(): void {
    const { ui, row } = this;
    ui.on('click', this, this.fly);
    ui.imgMainItem.skin = PathUtil.getSystemIcon(row?.icon || row?.icon2 || 'gift');
    ui.lbName.text = row?.name ?? '';
    ui.effectBox.addChild(new Skeleton().pos(356, 411)).load('effect/xgnkq_1/xgnkq_1.sk', null, false).play();
  }

  private fly(): void {
    if (this.isFlying) return;
    this.isFlying = true;
    const { boxItem, imgOpenFunc, lbDesc } = this.ui;
    imgOpenFunc.visible = false;
    lbDesc.visible = false;
    const city = ViewMgr.it.getMediator('MainCityView') as MainCityView | null;
    const target = city?.funcPoint(this.args) ?? TOP_RIGHT;
    const { x, y } = boxItem.parent!.globalToLocal(target);
    tween(boxItem, { x, y, scaleX: 0, scaleY: 0 }, FLIGHT_MS, { ease: ease.cubicIn, done: () => this.destroy() });
  }

  protected override finalClose(): void {
    EventCenter.eventAll(NotifyName.DIALOG_CLOSE, this.mediatorName);
  }
}
