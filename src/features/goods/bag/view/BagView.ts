import { BagProxy } from '#data/item/BagProxy';
import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { RPMgr } from '#data/redpoint/RPMgr';
import { type ItemComposeRef, ItemComposeRefMgr, ItemTypeRefMgr } from '#data/ref/tables/ItemRefs';
import type { List } from '#engine/ui/List';
import { CGuideUid } from '#framework/enums/guide';
import { BagViewTips, eITEM_TYPE } from '#framework/enums/items';
import { EventCenter } from '#framework/facade/EventCenter';
import type { EventHandlers } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { BagViewUI } from '#ui/bag/BagView';
import { COMPOSE_BADGE_PATH } from '../badges';
import { showBagItems } from './bagParts';
import { ComposeItem } from './item/ComposeItem';

const { item, training, vehicleFragment, friendGift, talentFragment } = eITEM_TYPE;

enum BagTab {
  Items,
  Fragments,
  Compose,
}

/** The player's bag, with tabs for items, partner tokens and recipes. */
export class BagView extends view(BagViewUI) {
  protected override listens(): EventHandlers {
    return { [CmdCode.ItemBc]: this.updateUI };
  }

  protected override onInitUI(): void {
    const { listItemSelect: tabs } = this.ui;
    const typeName = (type: number): string => ItemTypeRefMgr.it.getItemTypeRefById(type)?.name ?? '';
    tabs.labels = [typeName(item), typeName(talentFragment), Language.hx4].join(',');
    tabs.selectedIndex = BagTab.Items;
    tabs.selectHandler = () => this.updateUI();
    EventCenter.event(NotifyName.OPEN_BAG);
    RPMgr.removeNode(COMPOSE_BADGE_PATH);
    RPMgr.setNode(tabs.items[BagTab.Compose], COMPOSE_BADGE_PATH);
    this.isGuideReady = true;
  }

  override collectGuideNode(): void {
    const { listItem } = this.ui;
    this.setGuideUI(CGuideUid.uid200, ({ refId }) =>
      listItem.getCell(listItem.array.findIndex((item: ItemVO | null) => item?.itemRefId === refId)),
    );
  }

  protected override updateUI(): void {
    const { listItemSelect } = this.ui;
    if (listItemSelect.selectedIndex === BagTab.Compose) this.showRecipes();
    else if (listItemSelect.selectedIndex === BagTab.Fragments) {
      this.showStacks(BagProxy.re.getTypeItemVOs(talentFragment), talentFragment);
    } else {
      const stacks = BagProxy.re.getConditionItemVOs([item, training, vehicleFragment, friendGift]);
      this.showStacks([...stacks, ...BagProxy.re.getCdkItemVOs()], item);
    }
  }

  private showStacks(stacks: readonly ItemVO[], type: number): void {
    const { listItem, imageTips } = this.ui;
    showBagItems(listItem, stacks);
    imageTips.text = Language[BagViewTips[type]!];
  }

  /** Lists the recipes. Those for which the player has the ingredients come first. */
  private showRecipes(): void {
    const listItem: List = this.ui.listItem;
    const waits = ({ consumeGoods }: ItemComposeRef): number => (ItemUtils.isCostEnough(consumeGoods) ? 0 : 1);
    listItem.itemRender = ComposeItem;
    listItem.repeatX = 1;
    listItem.renderHandler = null;
    listItem.tapHandler = null;
    listItem.array = ItemComposeRefMgr.it
      .getItemComposeRefByShow()
      .sort((a, b) => waits(a) - waits(b) || a.order - b.order);
  }
}
