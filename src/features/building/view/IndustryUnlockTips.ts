import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { PathUtil } from '#framework/util/PathUtil';
import { BaseMediator } from '#framework/view/BaseMediator';
import { IndustryUnlockTipsUI } from '#ui/building/IndustryUnlockTips';
import { MainCityTab } from '../../mainCity/MainCityTab';
import { BuildingRefMgr } from '../BuildingRefs';

/** Another shop of the street can be bought. */
export class IndustryUnlockTips extends BaseMediator<IndustryUnlockTipsUI, number> {
  static override readonly NAME: string = 'IndustryUnlockTips';

  override init(): void {
    this.toDialog(true, false);
    this.setViewComponent(new IndustryUnlockTipsUI());
  }

  protected override onInitUI(): void {
    const { imgBuilding, lbName, lbMoney, btnGoto } = this.ui;
    const row = BuildingRefMgr.it.getBuildingRefById(this.args)!;
    imgBuilding.skin = PathUtil.getBuildingIcon(row.imgBuilding);
    lbName.text = row.name;
    lbMoney.text = row.desc;
    btnGoto.clickHandler = () => {
      EventCenter.event(NotifyName.MAIN_CITY_CHANGE_TAB, MainCityTab.mainShop);
      this.destroy();
    };
  }
}
