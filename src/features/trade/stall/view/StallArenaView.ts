import { RPMgr } from '#data/redpoint/RPMgr';
import { ShopProxy } from '#features/goods/shop/ShopProxy';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eShopId } from '#framework/enums/shops';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { VZNotifyName } from '#framework/facade/VZNotifyName';
import { gameHooks } from '#framework/hooks';
import { view } from '#framework/view/view';
import { pushView } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { StallArenaViewUI } from '#ui/stall/StallArenaView';
import { RPStallPath } from '../badges';
import { showWeekPush } from '../greetings';
import { KFStallMgr } from '../KFStallMgr';
import { KFStallProxy } from '../KFStallProxy';
import { StallProxy } from '../StallProxy';
import { StallRefMgr } from '../StallRefs';
import { NIGHT_MARKET_AREA } from './item/StallArenaItem';
import { RefreshOnError } from './RefreshOnError';

const BADGE = 1;

/** Main view of the stalls. Lists the street areas and the night market, with the income of the player's teams. */
export class StallArenaView extends view(StallArenaViewUI, eOpenRefId.stall) {
  private readonly refreshOnError = new RefreshOnError(() => void StallProxy.re.askForTeams());

  protected override listens(): EventHandlers {
    const { StallBattleInfo, StallDelayBuy, StallBattle, StallReward, KfStallBattle, KfStallReward } = CmdCode;
    return {
      ...onAny([StallDelayBuy, CmdCode.FuncOpenBc, CmdCode.PlayerBc, CmdCode.KfStallInfo], this.updateUI),
      [StallBattleInfo]: () => {
        this.refreshOnError.answered();
        this.updateUI();
      },
      ...onAny([StallBattle, StallReward, KfStallBattle, KfStallReward], () => void StallProxy.re.askForTeams()),
      ...onAny([CmdCode.ErrorCode, VZNotifyName.NetError], this.refreshOnError.take),
    };
  }

  protected override onInitUI(): void {
    const { btnRank, btnHistory, btnShop } = this.ui;
    btnRank.clickHandler = () => pushView(btnRank, 'StallRankNewView');
    btnHistory.clickHandler = () => pushView(btnHistory, 'StallHistoryView');
    btnShop.clickHandler = () => ShopProxy.re.openShopViewById(eShopId.StallShop, btnShop);
    btnShop.visible = !gameHooks.hideRecharge();
    RPMgr.setNode(btnHistory, RPStallPath.historyPath(BADGE));
    void StallProxy.re.askForTeams();
    void KFStallProxy.re.sendKFStallTips();
    // Load the night market: the coin jars need the income of the player's teams there.
    void KFStallProxy.re.sendKFStallInfo();
    showWeekPush(this);
  }

  protected override updateUI(): void {
    const { v1, v2, v3, kfStallItem, list1, list2, list3, kfStallList, vState, caravan } = this.ui;
    const { holding } = StallProxy.re;
    const areas = [v1, v2, v3].map((card, i) => ({ card, list: [list1, list2, list3][i]!, area: i + 1 }));
    for (const { card, list, area } of areas) {
      card.setData(area);
      list.array = holding.filter(
        ({ stallRefId }) => StallRefMgr.it.getStallRefById(stallRefId)?.stallAreaRefId === area,
      );
    }
    kfStallItem.setData(NIGHT_MARKET_AREA);
    kfStallList.array = holding.filter(({ stallRefId }) => KFStallMgr.it.getKFStallRef(stallRefId));
    vState.update();
    caravan.setData({ skin: 'silk', funcId: eOpenRefId.SilkRoad });
  }
}
