import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { pushView } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import type { CmdInvestPlayerVO } from '#protocol/net';
import { InvestPlayerDetailsUI } from '#ui/invest/InvestPlayerDetails';
import { InvestProxy } from '../InvestProxy';
import type { HeldPoint } from './item/InvestPointItem';
import { toListedPlayer } from './person';

/** Dialog about another player in the guild war, with the map points that this player holds. */
export class InvestPlayerDetails extends view(InvestPlayerDetailsUI)<CmdInvestPlayerVO> {
  protected override listens(): EventHandlers {
    return onAny([CmdCode.InvestRepel, CmdCode.InvestPointBc], this.updateUI);
  }

  protected override updateUI(): void {
    const { person, imgHostility, lblNum, list, boxNone } = this.ui;
    const { re } = InvestProxy;
    const hostile = re.getInvestInfoVO?.getHostility(this.args.playerId);
    const points = re.getPointInfoVOByPlayerId(this.args.playerId);
    person.show(toListedPlayer(this.args));
    imgHostility.visible = hostile !== undefined;
    lblNum.text = `${hostile?.atkCount ?? ''}`;
    boxNone.visible = points.length === 0;
    list.visible = points.length > 0;
    list.array = points.map(
      (point): HeldPoint => ({
        point,
        main: { label: Language.m149, tap: (control) => pushView(control, 'InvestRepel', point) },
      }),
    );
  }
}
