import { InvestCityDetailsBoxUI } from '#ui/invest/item/InvestCityDetailsBox';
import { InvestProxy } from '../../InvestProxy';
import type { InvestPointRef } from '../../InvestRefMgr';
import { InvestUtils } from '../../InvestUtils';

const [COLUMN_COUNT, LINE, GAP, HEADING] = [3, 262, 8, 46];

/** Lists all map points of one type in a town. Shows them without scrolling, because the whole dialog scrolls. */
export class InvestCityDetailsBox extends InvestCityDetailsBoxUI {
  private rows: readonly InvestPointRef[] = [];

  set dataSource(rows: readonly InvestPointRef[]) {
    const lines = Math.ceil(rows.length / COLUMN_COUNT);
    this.rows = rows;
    this.list.height = lines * LINE + (lines - 1) * GAP;
    this.height = HEADING + this.list.height;
    this.update();
  }

  update(): void {
    const [{ type, cityId }] = this.rows as [InvestPointRef];
    const held = InvestProxy.re.getCityInfoVO(cityId)?.getPointsByType(type).length ?? 0;
    this.lblName.text = `${InvestUtils.getPointTypeName(type)} ${held}/${this.rows.length}`;
    this.lblName.color = InvestUtils.getPointTypeColor(type);
    this.list.array = this.rows;
  }
}
