import { ShopProxy } from '#features/goods/shop/ShopProxy';
import { eShopId } from '#framework/enums/shops';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { view } from '#framework/view/view';
import { pushView } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { DressSuitUpgradeListViewUI } from '#ui/dress/suit/DressSuitUpgradeListView';
import { DressProxy } from '../../DressProxy';
import type { Suit } from '../../DressRefs';
import { SuitProxy } from '../../SuitProxy';
import type { DressSuitListItem } from './DressSuitListItem';

const levelOf = ({ refId }: Suit): number => SuitProxy.re.getInfo(refId).level;

/** Lists the player's complete suits, and shows what percentage of all suits the player has completed. */
export class DressSuitUpgradeListView extends view(DressSuitUpgradeListViewUI) {
  private found: readonly Suit[] | null = null;

  protected override listens(): EventHandlers {
    const { SuitLevelUp, SuitStageUp, SuitLevelInfo, ClothingSuitReward, ItemBc, ClothingSuitActiveBc } = CmdCode;
    return {
      ...onAny([SuitLevelUp, SuitStageUp, SuitLevelInfo, ClothingSuitReward, ItemBc], () => this.ui.list.refresh()),
      [ClothingSuitActiveBc]: this.updateUI,
    };
  }

  protected override onInitUI(): void {
    const { list, btnProp, btnShop, boxSearch, viewSearch } = this.ui;
    list.renderHandler = (cell: DressSuitListItem, index: number) => {
      cell.setData(list.getItem(index) as Suit, true);
    };
    list.tapHandler = (_suit, cell, index) => pushView(cell, 'DressSuitUpgradeView', [list.array, index, true]);
    btnShop.clickHandler = () => ShopProxy.re.openShopViewById(eShopId.ClothesShop, btnShop);
    btnProp.clickHandler = () => pushView(btnProp, 'SuitPropDialog');
    boxSearch.on('click', this, () =>
      pushView(boxSearch, 'SuitSearchDialog', [
        (words, suits) => {
          viewSearch.setData(words.join(' '), () => this.show(null));
          this.show(suits);
        },
        DressProxy.re.getMySuit(),
      ]),
    );
  }

  protected override updateUI(): void {
    const [owned, all] = [DressProxy.re.getAllOwnedSuitNum(), DressProxy.re.getAllSuitNum()];
    this.ui.bar.value = owned / all;
    this.ui.lblProgress.text = `${Number(((owned / all) * 100).toFixed(2))}%`;
    this.show(this.found);
  }

  private show(found: readonly Suit[] | null): void {
    const { list, boxShop } = this.ui;
    const suits = [...(found ?? DressProxy.re.getMySuit())];
    this.found = found;
    list.array = suits.sort((a, b) => b.star - a.star || levelOf(b) - levelOf(a) || a.refId - b.refId);
    boxShop.visible = suits.length === 0 && !gameHooks.hideRecharge();
  }
}
