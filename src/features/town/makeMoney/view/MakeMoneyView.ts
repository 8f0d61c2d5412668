import { ShopProxy } from '#features/goods/shop/ShopProxy';
import { EFnId } from '#framework/enums/EFnId';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eShopId } from '#framework/enums/shops';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { MakeMoneyViewUI } from '#ui/makeMoney/MakeMoneyView';
import { type WayToEarn, waysToEarn } from '../entries';
import type { MakeMoneyItem } from './item/MakeMoneyItem';

/** Lists ways to earn more money, each with a button that opens the related view. */
export class MakeMoneyView extends view(MakeMoneyViewUI, eOpenRefId.makeMoney) {
  protected override listens(): EventHandlers {
    return onAny([CmdCode.ShopInfo, CmdCode.LevelUpBc, CmdCode.ItemBc], this.updateUI);
  }

  protected override onInitUI(): void {
    if (!gameHooks.functionClosed(EFnId.shop)) void ShopProxy.re.requestShopInfo(eShopId.HundredGoodsShop);
  }

  protected override updateUI(): void {
    const { panel } = this.ui;
    const entries = waysToEarn();
    panel.renderHandler = (cell: MakeMoneyItem, index: number) => {
      cell.btnGo.clickHandler = () => this.go(entries[index]!);
    };
    panel.array = entries;
  }

  private go(entry: WayToEarn): void {
    if (entry.go()) this.destroy();
  }
}
