import { ItemProxy } from '#data/item/ItemProxy';
import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import type { PointerEvent } from '#engine/Stage';
import { CGuideUid } from '#framework/enums/guide';
import type { EventHandlers } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { ViewMgr } from '#framework/view/ViewMgr';
import { view } from '#framework/view/view';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { ItemUseDialogUI } from '#ui/item/ItemUseDialog';
import { showUseButton } from './showUseButton';

/** Base of dialogs in which the player chooses how many copies of an item to use or sell. */
export abstract class ItemNumChangeBase<A> extends view(ItemUseDialogUI)<A> {
  static override readonly NAME: string = 'ItemNumChangeBase';
  protected item = new ItemVO();

  /** Updates the maximum count when the player gets more of the item while the dialog is open. */
  protected override listens(): EventHandlers {
    return {
      [CmdCode.ItemBc]: (ids) => {
        if (ids.includes(this.item.itemRefId)) this.ui.uiCount.keepChoice(() => this.updateUI());
      },
    };
  }

  protected override onInitUI(): void {
    ViewMgr.it.popByName('ItemInfoDialog');
    const { uiCount, btnUse } = this.ui;
    uiCount.on('change', this, this.showGain);
    btnUse.clickHandler = (tap: PointerEvent) => this.onUse(tap);
    this.isGuideReady = true;
  }

  override collectGuideNode(): void {
    this.setGuideUI(CGuideUid.uid96, this.ui.btnUse);
  }

  /** Label of the button that uses or sells the item. */
  protected get action(): string {
    return Language.p501;
  }

  /** Preview of what the player gets for `_count` items. Undefined if it isn't known in advance. */
  protected gainOf(_count: number): ItemVO | undefined {
    return undefined;
  }

  protected use(count: number): Promise<unknown> {
    return ItemProxy.re.sendItemUse(this.item.itemRefId, count);
  }

  /** Shows the item to use, and resets the count to 1. */
  protected changeItemVO(item: ItemVO, max = item.getBagCount()): void {
    const { uiItem, lblName, lblNum, lblDesc, uiCount, btnUse } = this.ui;
    this.item = item;
    uiItem.setData(item);
    uiItem.setLabNum('');
    lblName.text = item.itemName;
    lblName.color = item.orderColor;
    lblNum.text = `${Language.p492}: ${item.getBriefBagCount()}`;
    lblDesc.text = item.itemDesc;
    uiCount.max = max;
    uiCount.count = 1;
    showUseButton(btnUse, item.getBagCount(), this.action);
    this.showGain();
  }

  private showGain(): void {
    const { boxGain, imgGain, labGainNum, uiCount } = this.ui;
    const gain = this.gainOf(uiCount.count);
    boxGain.visible = !!gain?.count;
    imgGain.skin = gain?.getItemIcon() ?? '';
    labGainNum.text = gain?.getBriefCount() ?? '';
  }

  private onUse(tap: PointerEvent): void {
    const { btnUse, uiCount } = this.ui;
    const wanted = new ItemVO(this.item.itemRefId, uiCount.count);
    if (wanted.count <= 0) ItemUtils.showCustomItemDetailWithLog(wanted, tap);
    else if (!ItemUtils.checkAndShowConsumeEnoughWithLog([wanted], tap)) gameHooks.showTips(Language.p491);
    else {
      void submit(btnUse, () => this.use(wanted.count));
      this.destroy();
    }
  }
}
