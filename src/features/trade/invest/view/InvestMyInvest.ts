import { GlobalData } from '#data/player/GlobalData';
import { AppFacade } from '#framework/facade/AppFacade';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { InvestMyInvestUI } from '#ui/invest/InvestMyInvest';
import { InvestProxy } from '../InvestProxy';
import type { HeldPoint } from './item/InvestPointItem';
import { withdrawTeam } from './withdrawTeam';

/** Lists the map points that the player holds. */
export class InvestMyInvest extends view(InvestMyInvestUI) {
  protected override listens(): EventHandlers {
    return {
      ...onAny([CmdCode.InvestEvacuation, CmdCode.InvestPointBc], this.updateUI),
      [NotifyName.InvestCityLocation]: () => this.destroy(),
    };
  }

  protected override updateUI(): void {
    const { list, boxNone, lblTeam } = this.ui;
    const points = InvestProxy.re.getPointInfoVOByPlayerId(GlobalData.player.playerId);
    lblTeam.text = StringUtil.format(Language.m165, points.length);
    boxNone.visible = points.length === 0;
    list.visible = points.length > 0;
    list.array = points.map(
      (point): HeldPoint => ({
        point,
        second: {
          label: Language.warSee,
          tap: () => AppFacade.it.tell(NotifyName.InvestCityLocation, point.getCityId()),
        },
        main: { label: Language.warWithdraw, tap: (control) => void withdrawTeam(control, point) },
      }),
    );
  }
}
