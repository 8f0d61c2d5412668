import type { Node } from '#engine/Node';
import { Markup } from '#engine/text/markup';
import type { HtmlBox } from '#engine/ui/HtmlBox';
import type { Image } from '#engine/ui/Image';
import type { Label } from '#engine/ui/Label';
import { WidgetWeatherUI } from '#ui/invest/widget/WidgetWeather';
import { InvestProxy } from '../../InvestProxy';
import { InvestRefMgr } from '../../InvestRefMgr';
import { InvestUtils } from '../../InvestUtils';

/** Lists the effects of each kind of weather, and marks the town's current weather. */
export class WidgetWeather extends WidgetWeatherUI {
  update(cityId: number): void {
    const city = InvestProxy.re.getCityInfoVO(cityId);
    const now = city?.isWeather() ? city.weatherId : 0;
    const rows = InvestRefMgr.it.getWeatherRefs();
    this.list.renderHandler = (cell: Node, index: number) => {
      const { refId, name, desc } = rows[index]!;
      (cell.getChildByName('lblName') as Label).text = name;
      (cell.getChildByName('imgWeather') as Image).skin = InvestUtils.getWeatherIcon(refId);
      (cell.getChildByName('imgActive') as Image).visible = refId === now;
      (cell.getChildByName('html') as HtmlBox).html = Markup.ours(desc);
    };
    this.list.array = [...rows];
  }
}
