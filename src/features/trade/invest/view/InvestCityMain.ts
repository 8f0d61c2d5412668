import { RPMgr } from '#data/redpoint/RPMgr';
import type { Animation } from '#engine/ani/Animation';
import { ease } from '#engine/ease';
import type { PointerEvent } from '#engine/Stage';
import { tween } from '#engine/Tween';
import { Day } from '#framework/constants';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { EInvestLogType } from '#framework/enums/investment';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { TimerUtils } from '#framework/util/TimerUtils';
import { ViewMgr } from '#framework/view/ViewMgr';
import { view } from '#framework/view/view';
import { DisplayUtils } from '#kit/effect/DisplayUtils';
import { pushView } from '#kit/view/tap';
import { viewCloser } from '#kit/view/viewCloser';
import { CmdCode } from '#protocol/codes';
import { InvestState } from '#protocol/net';
import { InvestCityMainUI } from '#ui/invest/InvestCityMain';
import { investCtrlFn, RPInvestPath } from '../badges';
import { InvestProxy } from '../InvestProxy';
import { InvestRefMgr } from '../InvestRefMgr';
import { isBlessingActive, showBlessingCountdown } from './blessing';
import { InvestCityItem } from './item/InvestCityItem';
import { eHoldingEvent } from './records';
import { WidgetCityInfo } from './widget/WidgetCityInfo';

/** Closes all views that open from the guild war's map. They only work during the daily fighting phase. */
const closeTownViews = viewCloser(
  'InvestSelectTalent',
  'InvestMyTeamList',
  'InvestOccupy',
  'InvestRepelOccupy',
  'InvestRepel',
  'InvestMyPoint',
  'InvestMyInvest',
  'InvestPlayerDetails',
  'InvestOutputDetails',
  'InvestCityDetails',
  'InvestBuildingDonateView',
  'InvestBuildingMsgView',
  'InvestBuildingView',
);

const SCROLL_MS = 400;
const parsePosition = (text: string): readonly number[] => text.split('#').map(Number);

/** Map of the guild war: towns on a river. Closes at midnight, when the daily fighting phase ends. */
export class InvestCityMain extends view(InvestCityMainUI, eOpenRefId.Invest) {
  private readonly cities = new Map<number, InvestCityItem>();
  private panel: WidgetCityInfo | null = null;
  /** Id of the town whose panel is open; 0 if none is. */
  private chosen = 0;
  /** Glow on the blessing button while the blessing (a bonus on the output of map points) is active. */
  private light: Animation | null = null;

  protected override listens(): EventHandlers {
    const { InvestPointBc, InvestOccupy, InvestRepel, InvestEvacuation, InvestSaveTeam, InvestBreakupTeam } = CmdCode;
    return {
      ...onAny([CmdCode.InvestInfo, CmdCode.InvestCityPointInfo, CmdCode.InvestStateBc], this.checkState),
      ...onAny([InvestPointBc, InvestOccupy, InvestRepel, InvestEvacuation], this.updateCity),
      ...onAny([InvestSaveTeam, InvestBreakupTeam], () => this.ui.myTeam.flush()),
      [CmdCode.InvestCityStateBc]: () => {
        this.updateCity();
        this.showBlessing();
      },
      [NotifyName.InvestCityLocation]: (cityId) => this.locationCity(cityId),
      [NotifyName.InvestCityLocationOpen]: (cityId) => this.choose(cityId),
    };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    ui.btnReport.clickHandler = () => pushView(ui.btnReport, 'InvestLog');
    ui.btnStronghold.clickHandler = () => pushView(ui.btnStronghold, 'InvestBuildingView');
    ui.btnMyInvest.clickHandler = () => pushView(ui.btnMyInvest, 'InvestMyInvest');
    ui.btnRank.clickHandler = () => pushView(ui.btnRank, 'InvestRankDialog');
    ui.btnRankReward.clickHandler = () => pushView(ui.btnRankReward, 'InvestRankRewardDialog');
    ui.btnGift.clickHandler = () => pushView(ui.btnGift, 'InvestShopView');
    ui.btnGift.visible = !gameHooks.hideRecharge();
    ui.btnBlessing.on('click', this, (tap: PointerEvent) => {
      tap.stopPropagation();
      ui.blessing.visible = !ui.blessing.visible;
    });
    ui.on('click', this, () => {
      ui.blessing.visible = false;
    });
    ui.map.on('mouseup', this, () => this.choose(0));
    RPMgr.setNode(ui.btnStronghold, RPInvestPath.buildingPath());
    RPMgr.setNode(ui.btnGift, RPInvestPath.giftPath());
    RPMgr.setNode(ui.btnRankReward, RPInvestPath.rankRewardPath());
    RPMgr.setNode(ui.btnReport, investCtrlFn.path('btnAction', 'btnReport'));
    void InvestProxy.re.sendInvestCityPointInfo();
    void this.showNews();
  }

  protected override onClose(): void {
    closeTownViews();
  }

  /**
   * Opens a dialog about unread events at the player's map points: battles, and teams that came home because their
   * money was spent.
   */
  private async showNews(): Promise<void> {
    const { investLog } = await InvestProxy.re.sendInvestLog(EInvestLogType.Invest);
    const news = investLog.filter(
      ({ type, read }) => !read && (type === eHoldingEvent.battle || type === eHoldingEvent.spent),
    );
    if (news.length > 0 && !this.ui.destroyed) ViewMgr.it.push('InvestTips', news);
  }

  private checkState(): void {
    const { ui } = this;
    if (InvestProxy.re.getInvestInfoVO?.state !== InvestState.fight) {
      this.destroy();
      return;
    }
    ui.timeLine.until(TimerUtils.getNowZeroPoint() + Day, () => this.destroy());
    const isFirst = this.cities.size === 0;
    for (const { refId } of InvestRefMgr.it.getCityRefs()) if (isFirst) this.addCity(refId);
    if (isFirst) this.locationScene(ui.map.width / 2);
    this.updateCity();
    this.showBlessing();
  }

  private addCity(cityId: number): void {
    const [x = 0, y = 0] = parsePosition(InvestRefMgr.it.getCityRef(cityId)!.position);
    const city = this.ui.map.addChild(new InvestCityItem());
    city.dataSource = cityId;
    city.name = `${cityId}`;
    city.pos(x - city.width / 2, y - city.height / 2);
    city.clickHandler = () => this.choose(cityId);
    this.cities.set(cityId, city);
  }

  private updateCity(): void {
    for (const city of this.cities.values()) city.update();
    if (this.panel && this.chosen > 0) this.panel.dataSource = this.chosen;
    this.ui.myTeam.flush();
  }

  /** Scrolls the map so that this x position is in the middle. */
  private locationScene(x: number): void {
    const { hScrollBar, width } = this.ui.panel;
    tween(hScrollBar, { value: Math.max(0, x - width / 2) }, SCROLL_MS, { ease: ease.strongOut, replace: true });
  }

  private locationCity(cityId: number): void {
    const [x = 0] = parsePosition(InvestRefMgr.it.getCityRef(cityId)?.position ?? '');
    this.locationScene(x);
  }

  /** Opens the panel of a town; 0 closes it. */
  private choose(cityId: number): void {
    this.chosen = cityId;
    for (const [id, city] of this.cities) city.isChosen = id === cityId;
    if (this.panel) this.panel.visible = cityId > 0;
    const ref = InvestRefMgr.it.getCityRef(cityId);
    if (!ref) return;
    const panel = (this.panel ??= this.addPanel());
    const [[x = 0, y = 0], [dx = 0, dy = 0]] = [parsePosition(ref.position), parsePosition(ref.pos)];
    panel.dataSource = cityId;
    panel.visible = true;
    panel.pos(x + dx - panel.width / 2, y + dy - panel.height / 2);
    this.locationScene(x + dx);
  }

  private addPanel(): WidgetCityInfo {
    const panel = this.ui.map.addChild(new WidgetCityInfo());
    // Don't pass the event on to the map: a tap on the map closes this panel.
    panel.on('mouseup', this, (tap: PointerEvent) => tap.stopPropagation());
    return panel;
  }

  private showBlessing(): void {
    const { btnBlessing, blessing, lblBlessingTime } = this.ui;
    const isOn = isBlessingActive();
    btnBlessing.gray = !isOn;
    if (isOn) this.light ??= DisplayUtils.playAni('ani/firstCharge/firstRecharge.ani', btnBlessing, true);
    if (this.light) this.light.visible = isOn;
    showBlessingCountdown(lblBlessingTime, lblBlessingTime);
    blessing.update();
  }
}
