import type { PointerEvent } from '#engine/Stage';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { countdown, stopCountdown } from '#framework/time/countdown';
import { MathUtil } from '#framework/util/MathUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { view } from '#framework/view/view';
import { pushView } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { InvestCityDetailsUI } from '#ui/invest/InvestCityDetails';
import { InvestProxy } from '../InvestProxy';
import { InvestRefMgr } from '../InvestRefMgr';
import { InvestUtils } from '../InvestUtils';
import { InvestCityDetailsBox } from './item/InvestCityDetailsBox';

/** Types of map points, from large to small. */
const TYPES = [3, 2, 1];

/** Dialog about a town: its map points with their holders, and the weather. */
export class InvestCityDetails extends view(InvestCityDetailsUI)<number> {
  private boxes: readonly InvestCityDetailsBox[] = [];

  protected override listens(): EventHandlers {
    const { InvestPointBc, InvestEvacuation, InvestRepel, InvestOccupy } = CmdCode;
    return {
      ...onAny([InvestPointBc, InvestEvacuation, InvestRepel, InvestOccupy], this.refresh),
      [CmdCode.InvestCityStateBc]: this.showWeather,
    };
  }

  protected override onInitUI(): void {
    const { ui, args: cityId } = this;
    this.boxes = TYPES.map((type) => {
      const box = ui.vbox.addChild(new InvestCityDetailsBox());
      box.name = `${type}`;
      box.dataSource = InvestRefMgr.it.getPointRefByType(cityId, type);
      return box;
    });
    ui.btnCostTips.clickHandler = () => pushView(ui.btnCostTips, 'InvestOutputDetails', cityId);
    ui.boxWeather.on('click', this, (tap: PointerEvent) => {
      tap.stopPropagation();
      ui.weather.visible = !ui.weather.visible;
      ui.weather.update(cityId);
    });
    ui.on('click', this, () => {
      ui.weather.visible = false;
    });
    this.showHeader();
    this.showWeather();
  }

  private refresh(): void {
    this.showHeader();
    for (const box of this.boxes) box.update();
  }

  private showHeader(): void {
    const { ui, args: cityId } = this;
    const rows = InvestRefMgr.it.getPointRefByCityId(cityId);
    const [mine = [], guild = [], all = []] = InvestProxy.re.getCityInfoVO(cityId)?.getPointsArr() ?? [];
    const isFull = all.length >= rows.length;
    ui.lbTitle.text = InvestRefMgr.it.getCityRef(cityId)!.name;
    ui.lblMyNum.text = `${mine.length}`;
    ui.lblGuildNum.text = `${guild.length}`;
    ui.lblAllNum.text = `${all.length}`;
    ui.imgArrow.visible = !isFull;
    ui.imgMaxCost.visible = isFull;
    ui.lblCostEff.text = `+${(InvestRefMgr.it.getSameTeamSubRef(all.length)?.effect ?? 0) / 100}%`;
    ui.lblCost.text = `-${MathUtil.brief(InvestUtils.investCostCoin(InvestRefMgr.it.getLargestPointRef(cityId).refId))}${Language.hx58}`;
  }

  /** Shows the weather. Closes the dialog when the weather ends, because costs and output change with it. */
  private showWeather(): void {
    const { boxWeather, imgWeather, lblWeather, weather } = this.ui;
    const city = InvestProxy.re.getCityInfoVO(this.args);
    const isWeather = city?.isWeather() ?? false;
    boxWeather.visible = isWeather;
    if (weather.visible) weather.update(this.args);
    if (!isWeather) {
      stopCountdown(boxWeather);
      return;
    }
    imgWeather.skin = InvestUtils.getWeatherIcon(city!.weatherId);
    const show = (left: number): void => {
      lblWeather.text = `${city!.getWeatherRef()?.name} ${TimerUtils.leftTime(left)}`;
    };
    countdown(boxWeather, city!.weatherEnd, show, () => this.destroy());
  }
}
