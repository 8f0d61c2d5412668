import { ItemProxy } from '#data/item/ItemProxy';
import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import type { ItemComposeRef } from '#data/ref/tables/ItemRefs';
import { JudgeColor } from '#framework/enums/colours';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { sendOnce } from '#framework/net/sendOnce';
import { BaseMediator, type Listens } from '#framework/view/BaseMediator';
import { BeMgr } from '#platform/behaviour/BeMgr';
import { CmdCode } from '#protocol/codes';
import { ItemComposeDialogUI } from '#ui/item/ItemComposeDialog';

/** Turns a number of one item into another. It stays open, for the next batch. */
export abstract class ItemChangeDialog<A> extends BaseMediator<ItemComposeDialogUI, A> {
  protected source = new ItemVO();
  protected target = new ItemVO();

  /** Sends the request for so many. */
  protected abstract use(count: number): Promise<void>;
  protected abstract readonly code: CmdCode;

  override init(): void {
    this.toDialog();
    this.setViewComponent(new ItemComposeDialogUI());
  }

  protected override listens(): Listens {
    return { [CmdCode.ItemBc]: this.updateUI };
  }

  protected override onInitUI(): void {
    const { uiCount, btnUse, uiItem1, uiItem2, lblName, lblDesc } = this.ui;
    uiItem1.setData(this.source);
    uiItem2.setData(this.target);
    uiItem1.setLabNum('');
    uiItem2.setLabNum('');
    lblName.text = this.target.itemName;
    lblName.color = this.target.orderColor;
    lblDesc.text = this.target.itemDesc;
    uiCount.on('change', this, this.showCount);
    btnUse.clickHandler = () => this.onUse();
    this.updateUI();
  }

  protected updateUI(): void {
    const { uiCount } = this.ui;
    uiCount.max = Math.floor(this.source.getBagCount() / this.source.count);
    uiCount.count = 1;
    this.showCount();
  }

  private showCount(): void {
    const { uiCount, lblNeed, lblNum } = this.ui;
    lblNeed.text = `${this.source.getBriefBagCount()}/${Math.max(uiCount.count, 1) * this.source.count}`;
    lblNeed.color = JudgeColor(uiCount.max > 0);
    lblNum.text = `×${uiCount.count * this.target.count}`;
  }

  private onUse(): void {
    const { btnUse, uiCount } = this.ui;
    if (uiCount.count <= 0) {
      gameHooks.showTips(Language.p491);
      return;
    }
    BeMgr.it.bindCode(btnUse, this.code);
    void sendOnce(btnUse, () => this.use(uiCount.count));
  }
}

export class ItemComposeDialog extends ItemChangeDialog<readonly [recipe: ItemComposeRef]> {
  static override readonly NAME: string = 'ItemComposeDialog';
  protected readonly code = CmdCode.ItemCompound;

  protected override onInitUI(): void {
    const [{ consumeGoods, targetGoods }] = this.args;
    this.source = ItemUtils.design2itemList(consumeGoods)[0] ?? this.source;
    this.target = ItemUtils.design2itemList(targetGoods)[0] ?? this.target;
    super.onInitUI();
  }

  protected use(count: number): Promise<void> {
    return ItemProxy.re.sendItemCompound(this.args[0].refId, count);
  }
}
