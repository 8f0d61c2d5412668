import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { ViewMgr } from '#framework/view/ViewMgr';
import { UIHelper } from '#kit/UIHelper';
import { askChoice } from '#kit/view/ask';
import { viewCloser } from '#kit/view/viewCloser';
import { InvestProxy } from '../InvestProxy';

/** Whether another player holds the map point. If so, offers to attack this player, unless both share a guild. */
export function offerBattle(pointId: number): boolean {
  const point = InvestProxy.re.getPointInfoVO(pointId);
  if (!point?.playerInfo || point.isMine) return false;
  viewCloser('InvestMyTeamList')();
  if (point.isOfGuild) {
    UIHelper.showTips(StringUtil.format(Language.warMateCame, point.getCityPointName(), point.playerInfo.playerName));
    return true;
  }
  const content = StringUtil.format(Language.m148, point.getCityPointName(), point.playerInfo.playerName);
  void askChoice({ content, confirmTitle: Language.m149 }).then(
    (answer) => answer === 'confirm' && ViewMgr.it.push('InvestRepel', point),
  );
  return true;
}
