import { Minute } from '#framework/constants';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CarryBoxUI } from '#ui/invest/widget/CarryBox';
import { InvestRefMgr } from '../../InvestRefMgr';
import { InvestUtils } from '../../InvestUtils';
import { EOutputEffectTpisType, WidgetTeamEffect } from './WidgetTeamEffect';

const WHOLE = 100;

/** Slider for the money that a team takes to a map point, within the limits for this map point and team. */
export class CarryBox extends CarryBoxUI {
  /** Selected amount of money. It isn't always an integer: requests round it down. */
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

  /** Resets the slider for a map point and a team that has `had` money. `lasts` shows how long the money will last. */
  offer(pointId: number, partners: readonly number[], { had = 0, lasts = false } = {}): void {
    this.point = pointId;
    this.partners = partners;
    this.lasts = lasts;
    this.slider.value = 0;
    this.count(had);
  }

  /** Updates the slider's limits. `had` is the team's remaining money on its current map point; 0 without a point. */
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
