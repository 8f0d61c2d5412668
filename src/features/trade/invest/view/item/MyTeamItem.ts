import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { countdown } from '#framework/time/countdown';
import { PathUtil } from '#framework/util/PathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { pushView } from '#kit/view/tap';
import type { CmdInvestTeamVO } from '#protocol/net';
import { MyTeamItemUI } from '#ui/invest/item/MyTeamItem';
import { InvestProxy } from '../../InvestProxy';
import { InvestUtils } from '../../InvestUtils';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    /** Events with a town's id. Both scroll the map to this town; `InvestCityLocationOpen` also opens its panel. */
    InvestCityLocation: number;
    InvestCityLocationOpen: number;
  }
}

/** Team in the list beside the map, with the map point that it holds and the time until its money is spent. */
export class MyTeamItem extends MyTeamItemUI {
  set dataSource(team: CmdInvestTeamVO | null) {
    this.show(team);
  }

  private show(team: CmdInvestTeamVO | null): void {
    const [first] = team?.talents ?? [];
    const point = team && InvestProxy.re.getPointInfoVOById(team.id);
    this.imgAdd.visible = !first;
    this.imgHead.skin = first ? PathUtil.getPaintingHeadBg(first) : '';
    if (!first) this.lblName.text = Language.warNewTeam;
    else
      this.lblName.text =
        point?.getCityPointName() ?? StringUtil.format(Language.m132, InvestUtils.getTeamIndex(team!.id));
    const idle = first ? Language.m131 : '';
    // Hide the remaining time in an empty slot.
    this.lblTime.visible = first !== undefined;
    countdown(this, point?.outputEndTime ?? 0, (left) => {
      this.lblTime.text = left > 0 ? TimerUtils.leftTime(left) : point ? Language.p181 : idle;
    });
    if (!first) this.clickHandler = () => pushView(this, 'InvestSelectTalent', team);
    else if (point) this.clickHandler = () => AppFacade.it.tell(NotifyName.InvestCityLocation, point.getCityId());
    else this.clickHandler = null;
  }
}
