import type { Node } from '#engine/Node';
import { Language } from '#framework/Language';
import { countdown } from '#framework/time/countdown';
import { MathUtil } from '#framework/util/MathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { InvestPointItemUI } from '#ui/invest/item/InvestPointItem';
import type { InvestPointInfoVO } from '../../InvestPointInfoVO';
import { InvestUtils } from '../../InvestUtils';
import { producedGoods } from '../goods';
import { fillTeamSlots, partnerWithLevel, partnerWithoutLevel, toPartnerIds } from '../members';

interface Action {
  readonly label: string;
  tap(control: Node): void;
}

/** Data of a list item for an occupied map point. */
export interface HeldPoint {
  readonly point: InvestPointInfoVO;
  /** Optional second button. Both buttons disappear when the team's money on the map point is spent. */
  readonly second?: Action;
  readonly main: Action;
  /** Called when the team's money on the map point is spent. */
  ended?(): void;
}

/** Shows an occupied map point with its team, money and remaining time, and up to two buttons. */
export class InvestPointItem extends InvestPointItemUI {
  set dataSource(held: HeldPoint) {
    this.show(held);
  }

  show({ point, second, main, ended }: HeldPoint): void {
    const { btnSee, btnEnd } = this;
    const city = point.getInvestCityInfoVO();
    this.head.show(point.refId);
    this.list.array = fillTeamSlots(
      toPartnerIds(point.teamInfo?.talents).map(point.isMine ? partnerWithLevel : partnerWithoutLevel),
    );
    this.lblOperate.text = MathUtil.brief(point.getOperate());
    this.lblNum.text = MathUtil.brief(point.coin);
    this.boxAcc.visible = point.isMine;
    if (point.isMine) {
      const goods = producedGoods(point.refId);
      this.lblTeam.text = StringUtil.format(Language.m132, InvestUtils.getTeamIndex(point.teamInfo?.id ?? 0));
      this.imgAccReward.skin = goods.getItemIcon();
      this.lblAccReward.text = `${goods.count}`;
    }
    this.imgWeather.visible = city?.isWeather() ?? false;
    this.imgWeather.skin = InvestUtils.getWeatherIcon(city?.weatherId ?? 0);
    btnSee.visible = second !== undefined;
    btnSee.label = second?.label ?? '';
    btnSee.clickHandler = () => second?.tap(btnSee);
    btnEnd.visible = true;
    btnEnd.label = main.label;
    btnEnd.clickHandler = () => main.tap(btnEnd);
    countdown(this, point.outputEndTime, (left) => this.showTime(left), ended);
  }

  private showTime(left: number): void {
    this.lblTime.text = left > 0 ? TimerUtils.leftTime(left) : Language.p181;
    if (left > 0) return;
    this.btnSee.visible = false;
    this.btnEnd.visible = false;
  }
}
