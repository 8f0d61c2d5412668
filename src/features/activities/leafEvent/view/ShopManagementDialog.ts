import { ItemUtils } from '#data/item/ItemUtils';
import type { Node } from '#engine/Node';
import { Markup } from '#engine/text/markup';
import type { LeafEvent } from '#features/business/building/LeafEvent';
import { EFnId } from '#framework/enums/EFnId';
import { PathUtil } from '#framework/util/PathUtil';
import { view } from '#framework/view/view';
import type { AnswerOption } from '#kit/cell/AnswerRow';
import { submit } from '#kit/view/tap';
import { ShopManagementDialogUI } from '#ui/leafEvent/ShopManagementDialog';

/** Random event for the owner of the shops: a visitor asks the player to choose one of two answers. */
export class ShopManagementDialog extends view(ShopManagementDialogUI, EFnId.industry)<readonly [event: LeafEvent]> {
  protected override updateUI(): void {
    const { imgPerson, lbWords, listAnswer } = this.ui;
    const row = this.args[0].vo.buildEventRef!;
    imgPerson.skin = PathUtil.getPaintingLargeBase(row.npc);
    lbWords.text = row.title;
    listAnswer.array = [this.answer(1, '一', row.text1, row.cost1), this.answer(2, '二', row.text2, row.cost2)];
  }

  private answer(option: number, mark: string, text: string, price: string): AnswerOption {
    const [cost] = ItemUtils.design2itemList(price);
    return { mark, text: Markup.ours(text), cost, tap: (control) => this.decide(option, price, control) };
  }

  private decide(option: number, price: string, control: Node): void {
    if (price && !ItemUtils.checkAndShowConsumeEnoughWithLog(price, { target: control })) return;
    void submit(control, () => this.args[0].complete(option));
    this.destroy();
  }
}
