import { ItemVO } from '#data/item/ItemVO';
import { JudgeColor } from '#framework/enums/colours';
import type { EventHandlers } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { ItemComposeDialogUI } from '#ui/item/ItemComposeDialog';

/** Base of dialogs that convert one item into another, and stay open for further conversions. */
export abstract class ItemChangeDialog<A> extends view(ItemComposeDialogUI)<A> {
  protected source = new ItemVO();
  private target = new ItemVO();

  /** Consumed and resulting item of a single conversion, with their counts. */
  protected abstract readonly recipe: readonly [source: ItemVO, target?: ItemVO];

  /** Asks the server to convert the items `count` times. */
  protected abstract use(count: number): Promise<unknown>;

  protected override listens(): EventHandlers {
    return { [CmdCode.ItemBc]: this.updateUI };
  }

  protected override onInitUI(): void {
    const { uiCount, btnUse } = this.ui;
    uiCount.on('change', this, this.showCount);
    btnUse.clickHandler = () => {
      if (uiCount.count > 0) void submit(btnUse, () => this.convert(uiCount.count));
      else gameHooks.showTips(Language.p491);
    };
  }

  /** Converts the items, then resets the count to 1 for the next conversion. */
  private async convert(count: number): Promise<void> {
    await this.use(count);
    const { uiCount } = this.ui;
    if (!uiCount.destroyed) uiCount.count = 1;
  }

  protected override updateUI(): void {
    const { uiCount, btnUse, uiItem1, uiItem2, lblName, lblDesc } = this.ui;
    const [source, target = new ItemVO()] = this.recipe;
    this.source = source;
    this.target = target;
    uiItem1.setData(source);
    uiItem2.setData(target);
    uiItem1.setLabNum('');
    uiItem2.setLabNum('');
    lblName.text = target.itemName;
    lblName.color = target.orderColor;
    lblDesc.text = target.itemDesc;
    uiCount.max = Math.floor(source.getBagCount() / source.count);
    btnUse.gray = uiCount.max <= 0;
    this.showCount();
  }

  private showCount(): void {
    const { uiCount, lblNeed, lblNum } = this.ui;
    lblNeed.text = `${this.source.getBriefBagCount()}/${Math.max(uiCount.count, 1) * this.source.count}`;
    lblNeed.color = JudgeColor(uiCount.max > 0);
    lblNum.text = `×${uiCount.count * this.target.count}`;
  }
}
