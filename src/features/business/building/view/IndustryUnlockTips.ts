import { Markup } from '#engine/text/markup';
import { MainCityTab } from '#features/town/mainCity/MainCityTab';
import { CGuideUid } from '#framework/enums/guide';
import { AppFacade } from '#framework/facade/AppFacade';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { PathUtil } from '#framework/util/PathUtil';
import { view } from '#framework/view/view';
import { IndustryUnlockTipsUI } from '#ui/building/IndustryUnlockTips';
import { BuildingRefMgr } from '../BuildingRefs';

/** Announces that another shop is for sale. */
export class IndustryUnlockTips extends view(IndustryUnlockTipsUI)<number> {
  protected override updateUI(): void {
    const { imgBuilding, lbName, htmlMoney, btnGoto } = this.ui;
    const row = BuildingRefMgr.it.getBuildingRefById(this.args)!;
    imgBuilding.skin = PathUtil.getBuildingIcon(row.imgBuilding);
    lbName.text = row.name;
    htmlMoney.html = Markup.ours(row.desc);
    btnGoto.clickHandler = () => {
      EventCenter.event(NotifyName.MAIN_CITY_CHANGE_TAB, MainCityTab.mainShop);
      this.destroy();
      AppFacade.it.sendNotification(NotifyName.BUILDING_SHOW_BUILDING_DETAIL, this.args);
    };
    this.isGuideReady = true;
  }

  override collectGuideNode(): void {
    this.setGuideUI(CGuideUid.uid147, this.ui.btnGoto);
    this.setGuideUI(CGuideUid.uid148, this.ui.btnClose);
  }
}
