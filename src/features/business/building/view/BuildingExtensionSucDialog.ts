import { FightUtil } from '#features/partners/fight/FightUtil';
import { EFnId } from '#framework/enums/EFnId';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { PathUtil } from '#framework/util/PathUtil';
import { view } from '#framework/view/view';
import { celebrate } from '#kit/reward/celebrate';
import { TipsManager } from '#kit/tips/TipsManager';
import { BuildingExtensionSucDialogUI } from '#ui/building/BuildingExtensionSucDialog';
import { BuildingRefMgr } from '../BuildingRefs';
import { SHOP_UPGRADE_SOUND } from './parts';

/** Arguments of the dialog that congratulates the player on a shop's new level. `oldProfit` is money per minute. */
export type ExtensionSucArgs = readonly [building: number, oldLevel: number, oldProfit: number];

/** Congratulates the player on a shop's new level. */
export class BuildingExtensionSucDialog extends view(BuildingExtensionSucDialogUI, EFnId.industry)<ExtensionSucArgs> {
  protected override updateUI(): void {
    const { ui } = this;
    const [building, level, profit] = this.args;
    const row = BuildingRefMgr.it.getBuildingRefById(building)!;
    ui.imgBuilding.skin = PathUtil.getBuildingIcon(row.imgBuilding);
    ui.lbName.text = row.name;
    ui.viewLevel.show(Language.shopLevel, `LV.${level}`, `LV.${level + 1}`);
    ui.viewSpeed.show(
      Language.perMinute,
      MathUtil.brief(profit),
      MathUtil.brief(FightUtil.getBuildingDollarProfit(building)),
    );
    TipsManager.instance.hideGains();
    celebrate(ui, 'small', SHOP_UPGRADE_SOUND);
    ui.on('click', this, this.destroy);
    this.isGuideReady = true;
  }

  protected override finalClose(): void {
    EventCenter.eventAll(NotifyName.DIALOG_CLOSE, BuildingExtensionSucDialog.NAME);
  }
}
