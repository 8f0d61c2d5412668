import { Language } from '#framework/Language';
import { BuildingProfitItemUI } from '#ui/building/item/BuildingProfitItem';
import type { ProfitRow } from '../../BuildingUtil';

/** Group of rows in the breakdown of a shop's income. */
export class BuildingProfitItem extends BuildingProfitItemUI {
  set dataSource(rows: readonly ProfitRow[]) {
    const titles = [Language.p262, Language.p263, Language.p264, Language.w62];
    this.lbName.text = titles[Number(rows[0]!.name)]!;
    this.list.array = [...rows];
  }
}
