import { ItemProxy } from '#data/item/ItemProxy';
import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import { ItemRefMgr } from '#data/ref/tables/ItemRefs';
import type { PointerEvent } from '#engine/Stage';
import { parseFlowerEffect } from '#features/people/friend/FlowerRules';
import { eITEM_TYPE } from '#framework/enums/items';
import type { EventHandlers } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { ItemFlowerUseDialogUI } from '#ui/item/ItemFlowerUseDialog';
import { ItemChooseItem } from './item/ItemChooseItem';
import { showUseButton } from './showUseButton';

const gainsOf = (flower: ItemVO): readonly [friendship: number, charm: number] => parseFlowerEffect(flower.useEffect);

/** Gives flowers to a friend. */
export class ItemFlowerUseDialog extends view(ItemFlowerUseDialogUI)<readonly [playerId: number, nickname: string]> {
  protected override listens(): EventHandlers {
    return {
      [CmdCode.ItemBc]: () => {
        this.ui.listGift.refresh();
        this.showFlower();
      },
      // Close the dialog when the friendship ends: only friends can give each other flowers.
      [CmdCode.FriendDeleteBc]: ({ playerId }) => {
        if (playerId !== this.args[0]) return;
        gameHooks.showTips(Language.xf87);
        this.destroy();
      },
      [CmdCode.ItemUse]: ([flowerId, count]) => {
        const friendship = gainsOf(new ItemVO(flowerId))[0] * count;
        gameHooks.showTips(StringUtil.format(Language.y161, this.args[1], friendship));
        this.destroy();
      },
    };
  }

  protected override onInitUI(): void {
    const { lbTitle, listGift, uiCount, btnUse } = this.ui;
    const flowers = ItemRefMgr.it.getItemRefs(eITEM_TYPE.friendGift).map(({ refId }) => new ItemVO(refId));
    lbTitle.text = Language.sendFlowers;
    listGift.itemRender = ItemChooseItem;
    listGift.renderHandler = (cell: ItemChooseItem, index: number) => cell.setItem(flowers[index]!);
    listGift.selectEnable = true;
    listGift.array = flowers;
    listGift.selectHandler = () => this.onFlower();
    let tapped = -1;
    listGift.tapHandler = (flower, _cell, index, tap) => {
      // A second tap on the same flower shows its details.
      if (index === tapped) ItemUtils.showCustomItemDetailWithLog(flower, tap);
      tapped = index;
    };
    listGift.selectedIndex = Math.max(
      0,
      flowers.findIndex((flower) => flower.getBagCount() > 0),
    );
    uiCount.on('change', this, this.showGains);
    btnUse.clickHandler = (tap: PointerEvent) => this.use(tap);
  }

  private get flower(): ItemVO | null {
    return this.ui.listGift.selectedItem;
  }

  private onFlower(): void {
    this.ui.uiCount.count = 1;
    this.showFlower();
  }

  private showFlower(): void {
    const { uiCount, btnUse } = this.ui;
    const owned = this.flower?.getBagCount() ?? 0;
    uiCount.max = Math.max(1, owned);
    showUseButton(btnUse, owned, Language.BtnText.Confirm);
    this.showGains();
  }

  private showGains(): void {
    const { labFriendship, labCharm, uiCount } = this.ui;
    const [friendship, charm] = this.flower ? gainsOf(this.flower) : [0, 0];
    labFriendship.text = Language.xf83 + friendship * uiCount.count;
    labCharm.text = Language.xf84 + charm * uiCount.count;
  }

  private use(tap: PointerEvent): void {
    const { flower } = this;
    const { uiCount, btnUse } = this.ui;
    if (!flower) gameHooks.showTips(Language.p931);
    else if (ItemUtils.checkAndShowConsumeEnoughWithLog([new ItemVO(flower.itemRefId, uiCount.count)], tap)) {
      void submit(btnUse, () => ItemProxy.re.sendItemUse(flower.itemRefId, uiCount.count, `{id:${this.args[0]}}`));
    }
  }
}
