import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import type { Node } from '#engine/Node';
import type { PointerEvent } from '#engine/Stage';
import type { Button } from '#engine/ui/Button';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { sendOnce } from '#framework/net/sendOnce';
import { BaseMediator } from '#framework/view/BaseMediator';
import { ViewMgr } from '#framework/view/ViewMgr';
import type { CountBox } from '#kit/item/CountBox';
import { BeMgr } from '#platform/behaviour/BeMgr';
import type { CmdCode } from '#protocol/codes';

interface CountUI extends Node {
  readonly uiCount: CountBox;
  readonly btnUse: Button;
}

/** Chooses a number of one item and sends one request about it. */
export abstract class ItemNumChangeBase<U extends CountUI, A = any> extends BaseMediator<U, A> {
  protected item = new ItemVO();

  /** Sends the request for so many. */
  protected abstract use(count: number): Promise<void>;
  protected abstract readonly code: CmdCode;

  protected override onInitUI(): void {
    ViewMgr.it.popByName('ItemInfoDialog');
    const { uiCount, btnUse } = this.ui;
    uiCount.on('change', this, this.onCount);
    btnUse.clickHandler = (tap: PointerEvent) => this.onUse(tap);
  }

  /** From now on it is about this item. */
  protected changeItemVO(item: ItemVO, max = item.getBagCount()): void {
    this.item = item;
    this.ui.uiCount.max = max;
    this.onCount();
  }

  protected onCount(): void {}

  private onUse(tap: PointerEvent): void {
    const { btnUse, uiCount } = this.ui;
    const wanted = new ItemVO(this.item.itemRefId, uiCount.count);
    if (wanted.count <= 0) ItemUtils.showCustomItemDetailWithLog(wanted, tap);
    else if (!ItemUtils.checkAndShowConsumeEnoughWithLog([wanted], tap)) gameHooks.showTips(Language.p491);
    else {
      BeMgr.it.bindCode(btnUse, this.code);
      void sendOnce(btnUse, () => this.use(wanted.count));
      this.destroy();
    }
  }
}
