import { dataHooks } from '#data/hooks';
import { ItemProxy } from '#data/item/ItemProxy';
import { ItemUtils } from '#data/item/ItemUtils';
import { ItemRewardRefMgr } from '#data/ref/tables/ItemRefs';
import type { EventHandlers } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { ItemChooseGiftDialogUI } from '#ui/item/ItemChooseGiftDialog';
import { type GiftChoice, ItemChooseItem, partnerIdOf } from './item/ItemChooseItem';
import { showUseButton } from './showUseButton';

/** Value of `type` in the table `ItemRewardRef` for rewards of gifts. Other types belong to other features. */
const GIFT_CHOICE = 3;
/** Ids of gifts with partner tokens. The player can only choose tokens of partners that the player already has. */
const OWNED_PARTNER_GIFTS: readonly number[] = [205034, 205035, 205037];

/** Opens a gift that contains several rewards, of which the player chooses one. */
export class ItemChooseGiftDialog extends view(ItemChooseGiftDialogUI)<readonly [giftId: number]> {
  /** Updates the counts when the player gets more of these gifts while the dialog is open. */
  protected override listens(): EventHandlers {
    return {
      [CmdCode.ItemBc]: () => {
        this.ui.listGift.refresh();
        this.showOwned();
      },
    };
  }

  protected override onInitUI(): void {
    const [giftId] = this.args;
    const { listGift, btnUse, boxGain } = this.ui;
    const isOwned = (choice: GiftChoice): boolean => dataHooks.ownsPartner(partnerIdOf(choice));
    const choices = ItemRewardRefMgr.it
      .getItemRewardRefList()
      .filter((row) => row.itemRefId === giftId && row.type === GIFT_CHOICE);
    boxGain.visible = false;
    this.showOwned();
    listGift.itemRender = ItemChooseItem;
    const onlyOwned = OWNED_PARTNER_GIFTS.includes(giftId);
    listGift.renderHandler = (cell: ItemChooseItem, index: number) => cell.setData(listGift.array[index], onlyOwned);
    listGift.selectEnable = true;
    let chosen = -1;
    listGift.selectHandler = (index: number) => {
      const { selectedItem } = listGift;
      if (!onlyOwned || !selectedItem || isOwned(selectedItem)) chosen = index;
      else {
        listGift.selectedIndex = chosen;
        gameHooks.showTips(Language.y193);
      }
    };
    listGift.array = [...choices.filter(isOwned), ...choices.filter((choice) => !isOwned(choice))];
    btnUse.clickHandler = () => {
      if (ItemUtils.getResItemNum(giftId) > 0) this.use(listGift.selectedItem);
      else ItemUtils.showItemGetWay(giftId);
    };
  }

  private showOwned(): void {
    const { uiCount, btnUse } = this.ui;
    const owned = ItemUtils.getResItemNum(this.args[0]);
    uiCount.max = owned;
    showUseButton(btnUse, owned, Language.BtnText.Confirm);
  }

  private use(choice: GiftChoice | null): void {
    const [giftId] = this.args;
    if (!choice) gameHooks.showTips(Language.p490);
    else {
      const { btnUse, uiCount } = this.ui;
      void submit(btnUse, () => ItemProxy.re.sendItemUse(giftId, uiCount.count, `{id:${choice.id}}`));
      this.destroy();
    }
  }
}
