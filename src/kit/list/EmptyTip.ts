import type { Node } from '#engine/Node';
import { EmptyTipUI } from '#ui/kit/list/EmptyTip';

/** Says that a list is empty, and why. */
export class EmptyTip extends EmptyTipUI {
  override $varName = 'EmptyTip';

  /** Shows it in the middle of a container as long as the condition holds. */
  static checkTip(isEmpty: boolean, text: string, container: Node): void {
    let tip = container.children.find((child): child is EmptyTip => child instanceof EmptyTip);
    if (!tip && !isEmpty) return;
    tip ??= container.addChild(new EmptyTip());
    tip.centerX = 0;
    tip.centerY = 0;
    tip.visible = isEmpty;
    tip.text = text;
  }

  set text(value: string) {
    this.content.text = value;
  }
}
