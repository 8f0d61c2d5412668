import { EFnId } from '#framework/enums/EFnId';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { PathUtil } from '#framework/util/PathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { BaseMediator } from '#framework/view/BaseMediator';
import { celebrate } from '#kit/reward/celebrate';
import { BuildingBuySucDialogUI } from '#ui/building/BuildingBuySucDialog';
import { FightUtil } from '../../fight/FightUtil';
import { BuildingRefMgr } from '../BuildingRefs';
import { GROWN } from './parts';

export type BuySucArgs = readonly [building: number, source?: string];

/** A shop has just been bought. */
export class BuildingBuySucDialog extends BaseMediator<BuildingBuySucDialogUI, BuySucArgs> {
  static override readonly NAME: string = 'BuildingBuySucDialog';
  static override readonly fnId: number = EFnId.industry;

  override init(): void {
    this.toDialog();
    this.setViewComponent(new BuildingBuySucDialogUI());
  }

  protected override onInitUI(): void {
    const { ui } = this;
    const [building] = this.args;
    const row = BuildingRefMgr.it.getBuildingRefById(building)!;
    ui.imgBuilding.skin = PathUtil.getBuildingIcon(row.imgBuilding);
    ui.lbName.text = row.name;
    ui.lbMoney.text = StringUtil.format(Language.p271, MathUtil.brief(FightUtil.getBuildingDollarProfit(building)));
    celebrate(ui, GROWN);
    ui.on('click', this, this.destroy);
  }

  protected override finalClose(): void {
    EventCenter.eventAll(NotifyName.DIALOG_CLOSE, BuildingBuySucDialog.NAME);
    this.sendNotification(NotifyName.BUILDING_BUY_SUC_CLOSE, this.args[0]);
  }
}
