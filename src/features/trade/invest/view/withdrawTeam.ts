import type { Node } from '#engine/Node';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { showReward } from '#kit/reward/showReward';
import { UIHelper } from '#kit/UIHelper';
import { confirmAction } from '#kit/view/ask';
import { submit } from '#kit/view/tap';
import type { InvestPointInfoVO } from '../InvestPointInfoVO';
import { InvestProxy } from '../InvestProxy';
import { producedGoods } from './goods';

/** Asks for a confirmation, then withdraws a team from its map point. Returns false if the team stays there. */
export async function withdrawTeam(control: Node, point: InvestPointInfoVO): Promise<boolean> {
  const city = point.getInvestCityInfoVO();
  const weather = city?.isWeather() ? city.getWeatherRef() : undefined;
  if (weather?.cancel === 0) {
    UIHelper.showTips(StringUtil.format(Language.m147, weather.name));
    return false;
  }
  if (!(await confirmAction(StringUtil.format(Language.m196, point.getCityPointName())))) return false;
  const goods = producedGoods(point.refId);
  const answer = await submit(control, () => InvestProxy.re.sendInvestEvacuation(point.refId));
  if (answer && goods.count > 0) showReward([goods]);
  return answer !== undefined;
}
