import { RPMgr } from '#data/redpoint/RPMgr';
import { tween } from '#engine/Tween';
import { EInvestSelectTeamType } from '#framework/enums/investment';
import { pushView } from '#kit/view/tap';
import { WidgetMyTeamUI } from '#ui/invest/widget/WidgetMyTeam';
import { investCtrlFn } from '../../badges';
import { InvestProxy } from '../../InvestProxy';

const [SHOWN, HIDDEN] = [0, -230];
const SLIDE_MS = 300;

/** List of the player's teams at the edge of the map. A tap on the arrow hides or shows the list. */
export class WidgetMyTeam extends WidgetMyTeamUI {
  private isShown = true;

  constructor() {
    super();
    this.btnAdjust.clickHandler = () => pushView(this.btnAdjust, 'InvestMyTeamList', [EInvestSelectTeamType.Formation]);
    this.imgArrow.clickHandler = () => this.slide();
    RPMgr.setNode(this.btnAdjust, investCtrlFn.path('btnAction', 'MyTeam'));
  }

  flush(): void {
    this.list.array = InvestProxy.re.getInvestInfoVO?.getShowTeamList() ?? [];
  }

  private slide(): void {
    this.isShown = !this.isShown;
    this.imgArrow.scaleX = this.isShown ? 1 : -1;
    this.imgArrow.x = this.isShown ? 228 : 292;
    tween(this.boxTeams, { x: this.isShown ? SHOWN : HIDDEN }, SLIDE_MS, { replace: true });
  }
}
