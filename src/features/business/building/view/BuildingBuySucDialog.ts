import { loader } from '#engine/load/Loader';
import { FightUtil } from '#features/partners/fight/FightUtil';
import { EFnId } from '#framework/enums/EFnId';
import { CGuideUid } from '#framework/enums/guide';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { PathUtil } from '#framework/util/PathUtil';
import { view } from '#framework/view/view';
import { BigResPathUtils } from '#kit/assets/BigResPathUtils';
import { preloadPictures } from '#kit/assets/preloadPictures';
import { HtmlTextUtil } from '#kit/HtmlTextUtil';
import { celebrate } from '#kit/reward/celebrate';
import { TipsManager } from '#kit/tips/TipsManager';
import { BuildingBuySucDialogUI } from '#ui/building/BuildingBuySucDialog';
import { BuildingRefMgr } from '../BuildingRefs';
import { SHOP_UPGRADE_SOUND } from './parts';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    /** Sent when the dialog about a purchased shop closes. The value is the shop's id. */
    [NotifyName.BUILDING_BUY_SUC_CLOSE]: number;
  }
}

/** Arguments of the dialog that congratulates the player on a new shop. The dialog ignores `source`. */
export type BuySucArgs = readonly [building: number, source?: string];

/** Congratulates the player on a new shop. */
export class BuildingBuySucDialog extends view(BuildingBuySucDialogUI, EFnId.industry)<BuySucArgs> {
  protected override updateUI(): void {
    const { ui } = this;
    const [building] = this.args;
    const row = BuildingRefMgr.it.getBuildingRefById(building)!;
    ui.imgBuilding.skin = PathUtil.getBuildingIcon(row.imgBuilding);
    ui.lbName.text = row.name;
    ui.htmlMoney.html = HtmlTextUtil.format(Language.p271, MathUtil.brief(FightUtil.getBuildingDollarProfit(building)));
    TipsManager.instance.hideGains();
    celebrate(ui, 'great', SHOP_UPGRADE_SOUND);
    // Preload floor and walls: the player usually enters the new shop next.
    const release = preloadPictures([`industry/room/${row.imgBuilding}.png`, BigResPathUtils.getIndustrySceneBg()]);
    // Release the pictures after loading, in case the player doesn't enter the shop.
    void loader.idle().then(release);
    ui.on('click', this, this.destroy);
    this.isGuideReady = true;
  }

  override collectGuideNode(): void {
    this.setGuideUI(CGuideUid.uid19, this.ui.btnOK);
  }

  protected override finalClose(): void {
    EventCenter.eventAll(NotifyName.DIALOG_CLOSE, BuildingBuySucDialog.NAME);
    this.sendNotification(NotifyName.BUILDING_BUY_SUC_CLOSE, this.args[0]);
  }
}
