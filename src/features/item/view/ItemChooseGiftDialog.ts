import { dataHooks } from '#data/hooks';
import { ItemProxy } from '#data/item/ItemProxy';
import { ItemUtils } from '#data/item/ItemUtils';
import { ItemRewardRefMgr } from '#data/ref/tables/ItemRefs';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { sendOnce } from '#framework/net/sendOnce';
import { BaseMediator } from '#framework/view/BaseMediator';
import { BeMgr } from '#platform/behaviour/BeMgr';
import { CmdCode } from '#protocol/codes';
import { ItemChooseGiftDialogUI } from '#ui/item/ItemChooseGiftDialog';
import { type Choice, ItemChooseItem, partnerOf } from './item/ItemChooseItem';

/** Rows that a gift offers; other types serve other features. */
const GIFT_CHOICE = 3;
/** Bring something only to partners who are there. */
const FOR_OWNED_PARTNERS: readonly number[] = [205034, 205035, 205037];

/** Opens gifts of which the player takes one thing. */
export class ItemChooseGiftDialog extends BaseMediator<ItemChooseGiftDialogUI, readonly [giftId: number]> {
  static override readonly NAME: string = 'ItemChooseGiftDialog';

  override init(): void {
    this.toDialog();
    this.setViewComponent(new ItemChooseGiftDialogUI());
  }

  protected override onInitUI(): void {
    const [giftId] = this.args;
    const { listGift, uiCount, btnUse, boxGain } = this.ui;
    const isOwned = (choice: Choice): boolean => dataHooks.ownsPartner(partnerOf(choice));
    const choices = ItemRewardRefMgr.it
      .getItemRewardRefList()
      .filter((row) => row.itemRefId === giftId && row.type === GIFT_CHOICE);
    boxGain.visible = false;
    uiCount.max = ItemUtils.getResItemNum(giftId);
    listGift.itemRender = ItemChooseItem;
    const onlyOwned = FOR_OWNED_PARTNERS.includes(giftId);
    listGift.renderHandler = (cell: ItemChooseItem, index: number) => cell.setData(listGift.array[index], onlyOwned);
    listGift.selectEnable = true;
    listGift.selectHandler = () => {
      const { selectedItem } = listGift;
      if (!onlyOwned || !selectedItem || isOwned(selectedItem)) return;
      listGift.selectedIndex = -1;
      gameHooks.showTips(Language.y193);
    };
    listGift.array = [...choices.filter(isOwned), ...choices.filter((choice) => !isOwned(choice))];
    btnUse.clickHandler = () => this.use(listGift.selectedItem);
  }

  private use(choice: Choice | null): void {
    const [giftId] = this.args;
    if (!choice) gameHooks.showTips(Language.p490);
    else {
      const { btnUse, uiCount } = this.ui;
      BeMgr.it.bindCode(btnUse, CmdCode.ItemUse);
      void sendOnce(btnUse, () => ItemProxy.re.sendItemUse(giftId, uiCount.count, `{id:${choice.id}}`));
      this.destroy();
    }
  }
}
