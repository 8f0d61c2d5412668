import type { Node } from '#engine/Node';
import type { Label } from '#engine/ui/Label';
import { Language } from '#framework/Language';
import { WidgetTeamEffectUI } from '#ui/invest/widget/WidgetTeamEffect';
import { InvestProxy } from '../../InvestProxy';
import { InvestRefMgr, isInRange, parseBounds } from '../../InvestRefMgr';

export enum EOutputEffectTpisType {
  type1 = 1,
  type2 = 2,
  type3 = 3,
  type4 = 4,
  type5 = 5,
}
const { type1, type2, type3, type4, type5 } = EOutputEffectTpisType;

const TITLES = { [type1]: 'm157', [type2]: 'm158', [type3]: 'm159', [type4]: 'm160', [type5]: 'm185' } as const;
const FORMULAS = { [type1]: 'outputFormula', [type3]: 'costFormula', [type5]: 'bringCoinFormula' } as const;
const [PLAIN, GAIN, LOSS] = ['#ffe7a8', '#67e758', '#fd6969'] as const;
/** Number of table rows that stay visible above the highlighted row. */
const ROWS_ABOVE = 2;

interface Step {
  /** Range of the number of occupied map points that causes this effect: "3#7" means 3 to 7 map points. */
  readonly count: string;
  readonly effect: number;
}

/** Popup that explains an effect on output, cost or carried money, with a formula or a table of its steps. */
export class WidgetTeamEffect extends WidgetTeamEffectUI {
  /** Shows the explanation of an effect, or hides it if it is already visible. */
  toggle(type: EOutputEffectTpisType, cityId: number): void {
    const isSame = this.visible && this.lblTitle.text === Language[TITLES[type]];
    this.visible = !isSame;
    if (!isSame) this.update(type, cityId);
  }

  update(type: EOutputEffectTpisType, cityId: number): void {
    this.lblTitle.text = Language[TITLES[type]];
    const isTable = type === type2 || type === type4;
    this.box.visible = isTable;
    this.lblFormula.visible = !isTable;
    const { getConfig, getSameTeamAddRefs, getSameTeamSubRefs } = InvestRefMgr.it;
    if (!isTable) {
      this.lblFormula.text = getConfig()[FORMULAS[type]];
      return;
    }
    const isHelp = type === type2;
    this.lblTeamNum.text = isHelp ? Language.m161 : Language.m163;
    this.lblEffect.text = isHelp ? Language.m162 : Language.m164;
    if (isHelp) this.showSteps(getSameTeamAddRefs(), this.countIn(cityId, 1), GAIN);
    else this.showSteps(getSameTeamSubRefs(), this.countIn(cityId, 2), LOSS);
  }

  private countIn = (cityId: number, whose: 1 | 2): number =>
    InvestProxy.re.getCityInfoVO(cityId)?.getPointsArr()[whose].length ?? 0;

  private showSteps(rows: readonly Step[], count: number, colour: string): void {
    const { list } = this;
    list.renderHandler = (cell: Node, index: number) => {
      const row = rows[index]!;
      const lblNum = cell.getChildByName('lblNum') as Label;
      const lblEffect = cell.getChildByName('lblEffect') as Label;
      lblNum.text = parseBounds(row.count).join('-');
      lblEffect.text = `+${row.effect / 100}%`;
      for (const label of [lblNum, lblEffect]) label.color = isInRange(row.count, count) ? colour : PLAIN;
    };
    list.array = [...rows];
    const at = rows.findIndex((row) => isInRange(row.count, count));
    if (at >= 0) list.scrollTo(Math.max(0, at - ROWS_ABOVE));
  }
}
