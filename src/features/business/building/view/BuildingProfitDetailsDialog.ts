import { FightUtil } from '#features/partners/fight/FightUtil';
import { EFnId } from '#framework/enums/EFnId';
import { eSystemType } from '#framework/enums/eSystemType';
import { view } from '#framework/view/view';
import { UIHelper } from '#kit/UIHelper';
import { BuildingProfitDetailsDialogUI } from '#ui/building/BuildingProfitDetailsDialog';
import { BuildingUtil } from '../BuildingUtil';
import { formatIncome } from './parts';

const ROW_HEIGHT = 60;
const TITLE_HEIGHT = 62;

/** Breakdown of a shop's income. */
export class BuildingProfitDetailsDialog extends view(BuildingProfitDetailsDialogUI, EFnId.industry)<
  readonly [building: number]
> {
  protected override updateUI(): void {
    const { labProfitSpeed, listBasics, btnHelp } = this.ui;
    const [building] = this.args;
    const rows = [...BuildingUtil.buildingBasicsProfit(building), ...BuildingUtil.buildingIncreaseNum(building)];
    const groups = ['0', '1', '2', '3'].map((group) => rows.filter(({ name }) => name === group));
    labProfitSpeed.text = formatIncome(FightUtil.getBuildingDollarProfit(building));
    listBasics.enableAutoCellSize((group) => ROW_HEIGHT * group.length + TITLE_HEIGHT);
    listBasics.array = groups.filter((group) => group.length > 0);
    btnHelp.clickHandler = () => UIHelper.showSysDescView(eSystemType.income);
  }
}
