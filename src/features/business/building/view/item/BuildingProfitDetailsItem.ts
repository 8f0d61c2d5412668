import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { ViewMgr } from '#framework/view/ViewMgr';
import { BuildingProfitDetailsItemUI } from '#ui/building/item/BuildingProfitDetailsItem';
import { ASSIGN_PARTNERS, type ProfitRow } from '../../BuildingUtil';

/** Row in the breakdown of a shop's income, with a button to the view where the player can raise this part. */
export class BuildingProfitDetailsItem extends BuildingProfitDetailsItemUI {
  set dataSource(row: ProfitRow) {
    this.lbName.text = row.countOne;
    this.lbValue.text = row.countTwo;
    this.btnGoto.visible = row.way !== undefined;
    this.btnGoto.clickHandler = () => goto(row);
  }
}

function goto({ way = 0, wayParam }: ProfitRow): void {
  if (way > 0) GetWayMgr.it.pushMediatorOfId(way, wayParam);
  else if (way === ASSIGN_PARTNERS) AppFacade.it.eventAll(NotifyName.BUILDING_OPEN_APPOINTMENT);
  ViewMgr.it.popByName('BuildingProfitDetailsDialog');
}
