import { Minute } from '#framework/constants';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CarryBoxUI } from '#ui/invest/widget/CarryBox';
import { InvestRefMgr } from '../../InvestRefMgr';
import { InvestUtils } from '../../InvestUtils';
import { EOutputEffectTpisType, WidgetTeamEffect } from './WidgetTeamEffect';

const WHOLE = 100;

/** Slider for the money that a team takes to a point. The point sets the minimum, the partners' levels the maximum. */
export class CarryBox extends CarryBoxUI {
  /** Selected amount, not rounded. Requests send it rounded down. */
  amount = 0;
  private point = 0;
  private partners: readonly number[] = [];
  private had = 0;
  private bounds: readonly [least: number, most: number] = [0, 0];
  private lasts = false;
  private explained: WidgetTeamEffect | null = null;

  constructor() {
    super();
    this.slider.on('change', this, this.showAmount);
    this.btnMin.clickHandler = () => this.move(0);
    this.btnMax.clickHandler = () => this.move(WHOLE);
    this.btnCostTips.clickHandler = () => this.explain();
  }

  /**
   * Resets the slider for a point and a team. `had` is the money that the team already has on its current point;
   * `lasts` shows how long the total will last.
   */
  offer(pointId: number, partners: readonly number[], { had = 0, lasts = false } = {}): void {
    this.point = pointId;
    this.partners = partners;
    this.lasts = lasts;
    this.slider.value = 0;
    this.count(had);
  }

  /** Updates the money that the team already has. It shrinks each minute, and is 0 once the team has lost its point. */
  count(had: number): void {
    const { teamMinCarryNum, teamMaxCarryNum } = InvestUtils;
    this.had = had;
    this.bounds = [Math.max(0, teamMinCarryNum(this.point) - had), teamMaxCarryNum(this.partners) - had];
    this.showAmount();
  }

  private move(value: number): void {
    this.slider.value = value;
    this.showAmount();
  }

  private showAmount(): void {
    const [least, most] = this.bounds;
    this.amount = least + ((most - least) * this.slider.value) / WHOLE;
    this.lblCurNum.text = MathUtil.brief(this.amount);
    this.lblMaxNum.text = `/${MathUtil.brief(most)}`;
    this.lblTime.visible = this.lasts;
    if (!this.lasts) return;
    const minutes = Math.floor((this.had + this.amount) / InvestUtils.investCostCoin(this.point));
    this.lblTime.text = `${Language.warLeaves} ${TimerUtils.leftTime(minutes * Minute)}`;
  }

  private explain(): void {
    if (!this.explained) {
      this.explained = this.addChild(new WidgetTeamEffect()).pos(36, -310);
      this.explained.visible = false;
    }
    this.explained.toggle(EOutputEffectTpisType.type5, InvestRefMgr.it.getPointCityId(this.point));
  }
}
