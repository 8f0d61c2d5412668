import { RPMgr } from '#data/redpoint/RPMgr';
import { ShopProxy } from '#features/goods/shop/ShopProxy';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eShopId } from '#framework/enums/shops';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { view } from '#framework/view/view';
import { pushView } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { KFStallStreetViewUI } from '#ui/stall/kfStall/KFStallStreetView';
import { RPStallPath } from '../../badges';
import { KFStallMgr } from '../../KFStallMgr';
import { KFStallProxy } from '../../KFStallProxy';
import type { KFStallVO } from '../../KFStallVO';
import { StallProxy } from '../../StallProxy';
import { KFStallType } from '../../StallRules';
import { KFStallStreetItem } from '../kfItem/KFStallStreetItem';

const BADGE = 3;
const START_X = 375;
const SLIDE_MS = 400;
/** Scale of the stalls' pictures, so that two rows of stalls fit on the screen. */
const STALL_SCALE = 0.95;

/** View of the whole night market, two screens wide. The view of a normal street is `StallStreetView`. */
export class KFStallStreetView extends view(KFStallStreetViewUI, eOpenRefId.kfStall) {
  private readonly stalls: KFStallStreetItem[] = [];

  protected override listens(): EventHandlers {
    const { KfStallInfo, KfStallUpdateBc, KfStallEnemyList, KfStallEnemyListBc, KfStallDelayBuy } = CmdCode;
    return {
      ...onAny([KfStallInfo, KfStallUpdateBc, KfStallEnemyList, KfStallEnemyListBc, KfStallDelayBuy], this.updateUI),
      [CmdCode.StallBattleInfo]: () => this.ui.vState.update(),
      [NotifyName.SOCKET_RECONNECT_SUC]: () => void KFStallProxy.re.sendKFStallInfo(),
      // Include street stalls: the player can attack them from the attack history, which opens from this view.
      ...onAny(
        [CmdCode.KfStallReward, CmdCode.KfStallBattle, CmdCode.StallReward, CmdCode.StallBattle],
        () => void StallProxy.re.askForTeams(),
      ),
    };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    ui.btnRank.clickHandler = () => pushView(ui.btnRank, 'StallRankNewView', { index: 1 });
    ui.btnHistory.clickHandler = () => pushView(ui.btnHistory, 'StallHistoryView');
    ui.btnShop.clickHandler = () => ShopProxy.re.openShopViewById(eShopId.StallShop, ui.btnShop);
    ui.lblServer.clickHandler = () => pushView(ui.lblServer, 'KFStallServerView');
    RPMgr.setNode(ui.btnHistory, RPStallPath.historyPath(BADGE));
    ui.timeLine.untilMonday();
    for (const stall of KFStallMgr.it.kfStallVoDic.values()) this.build(stall);
    this.bindArrows();
    void StallProxy.re.askForTeams();
    void KFStallProxy.re.sendKFStallInfo();
    void KFStallProxy.re.sendKFStallEnemyList();
  }

  /** Scrolls to the middle of the night market, and binds the buttons that scroll to its left and right end. */
  private bindArrows(): void {
    const { panel, btnLeft, btnRight } = this.ui;
    const bar = panel.hScrollBar;
    const show = (): void => {
      btnLeft.visible = bar.value > 0;
      btnRight.visible = bar.value < bar.max;
    };
    btnLeft.clickHandler = () => bar.tweenTo(0, SLIDE_MS);
    btnRight.clickHandler = () => bar.tweenTo(bar.max, SLIDE_MS);
    bar.on('change', this, show);
    panel.scrollTo(START_X, 0);
    show();
  }

  private build(stall: KFStallVO): void {
    const [x = 0, y = 0] = stall.ref.position.split('#').map(Number);
    const item = this.ui.boxPlace.addChild(new KFStallStreetItem());
    item.name = `stall${stall.refId}`;
    item.dataSource = stall;
    item.scale(STALL_SCALE);
    item.pos(x - (STALL_SCALE * item.width) / 2, y);
    item.clickHandler = () => enter(item, stall);
    this.stalls.push(item);
  }

  protected override updateUI(): void {
    for (const stall of this.stalls) stall.onUpdateItem();
    this.ui.vState.update();
  }
}

function enter(item: KFStallStreetItem, stallVo: KFStallVO): void {
  const { type, hasMyTeam } = stallVo;
  if (type === KFStallType.free) pushView(item, 'KFStallFreeInfoView', { stallVo });
  else if (type === KFStallType.guild) pushView(item, 'KFStallGuildInfoView', { stallVo });
  else pushView(item, hasMyTeam ? 'KFStallMyInfoView' : 'KFStallSingleInfoView', { stallVo });
}
