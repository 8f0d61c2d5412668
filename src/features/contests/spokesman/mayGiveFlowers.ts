import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { SpokesmanProxy } from './SpokesmanProxy';

/** Whether the player can give flowers. If not, shows how long the spokesman's flower ban still lasts. */
export function mayGiveFlowers(): boolean {
  const left = SpokesmanProxy.re.infoVO.bannedRestrictionTime;
  if (left <= 0) return true;
  gameHooks.showTips(Language.x157);
  gameHooks.showTips(StringUtil.format(Language.x158, TimerUtils.leftTime(left, 'hh:mm:ss')));
  return false;
}
