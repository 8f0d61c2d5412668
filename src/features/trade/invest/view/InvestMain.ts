import { GlobalData } from '#data/player/GlobalData';
import { RPMgr } from '#data/redpoint/RPMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { eGetWayType } from '#framework/jump/eGetWayType';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { UIHelper } from '#kit/UIHelper';
import { pushView } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { InvestState } from '#protocol/net';
import { InvestMainUI } from '#ui/invest/InvestMain';
import { investCtrlFn, RPInvestPath } from '../badges';
import { InvestProxy } from '../InvestProxy';
import { formatWarPeriod, warPhase } from '../InvestWeek';

const PICTURES: Readonly<Record<number, string>> = {
  [InvestState.ready]: 'single/invest/kfshtz_05_1.png',
  [InvestState.truce]: 'single/invest/kfshtz_05_2.png',
  [InvestState.show]: 'single/invest/kfshtz_05_3.png',
};

/** Maximum number of server names to show. A button opens the full list. */
const MAX_SERVERS = 6;

/** Entry view of the guild war. Shows the current phase, and a button that opens the map. */
export class InvestMain extends view(InvestMainUI, eOpenRefId.Invest) {
  protected override listens(): EventHandlers {
    return onAny([CmdCode.InvestInfo, CmdCode.InvestStateBc], this.showState);
  }

  protected override onInitUI(): void {
    const { ui } = this;
    ui.btnAction.clickHandler = () => this.enter();
    ui.btnRank.clickHandler = () => pushView(ui.btnRank, 'InvestRankDialog');
    ui.btnRankReward.clickHandler = () => pushView(ui.btnRankReward, 'InvestRankRewardDialog');
    ui.btnGift.clickHandler = () => pushView(ui.btnGift, 'InvestShopView');
    ui.btnGift.visible = !gameHooks.hideRecharge();
    ui.btnSee.clickHandler = () => pushView(ui.btnSee, 'InvestServerList');
    ui.btnShop.clickHandler = (tap) => void GetWayMgr.it.pushMediatorOfId(eGetWayType.InvestShop, undefined, tap);
    RPMgr.setNode(ui.btnGift, RPInvestPath.giftPath());
    RPMgr.setNode(ui.btnRankReward, RPInvestPath.rankRewardPath());
    RPMgr.setNode(ui.btnAction, investCtrlFn.path('btnAction'));
    ui.btnAction.disabled = true;
    void InvestProxy.re.sendInvestInfo();
    void InvestProxy.re.sendInvestAllCity();
    investCtrlFn.see('visit');
  }

  private showState(): void {
    const { ui } = this;
    const info = InvestProxy.re.getInvestInfoVO;
    if (!info) return;
    const { words, end, weeks } = warPhase(info.state);
    const picture = PICTURES[info.state];
    ui.imgTips.visible = picture !== undefined;
    ui.imgTips.skin = picture ?? '';
    ui.lblTimeDesc.text = words;
    ui.lblDay.text = `${Language.fc01}${formatWarPeriod(weeks, Language.m85, '-')}`;
    const servers = info.getServerNames();
    ui.lblServer.text = `${servers.slice(0, MAX_SERVERS).join('、')}${servers.length > MAX_SERVERS ? '…' : ''}`;
    ui.btnAction.disabled = info.state !== InvestState.fight;
    ui.timeLine.until(end, () => {
      ui.timeLine.lbTime.text = Language.p181;
    });
  }

  private enter(): void {
    if (GlobalData.player.guildId <= 0) UIHelper.showTips(Language.m186);
    else if (InvestProxy.re.getInvestInfoVO?.state === InvestState.fight) pushView(this.ui.btnAction, 'InvestCityMain');
  }
}
