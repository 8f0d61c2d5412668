import type { Node } from '#engine/Node';
import type { List } from '#engine/ui/List';
import { gameHooks } from '#framework/hooks';
import { EmptyTipUI } from '#ui/kit/list/EmptyTip';

/** Message that explains why a list is empty. Invisible while requests are running. */
export class EmptyTip extends EmptyTipUI {
  constructor() {
    super();
    this.awaitAnswers();
  }

  override get visible(): boolean {
    return super.visible;
  }
  override set visible(value: boolean) {
    if (value && !super.visible) this.awaitAnswers();
    super.visible = value;
  }

  /** Shows this message whenever the list has been updated and is empty. */
  set list(list: List) {
    this.visible = false;
    list.on('filled', this, () => {
      this.visible = list.length === 0;
    });
  }

  private awaitAnswers(): void {
    this.alpha = 0;
    this.frameLoop(1, this.appear);
  }

  private appear(): void {
    if (gameHooks.isBusy()) return;
    this.alpha = 1;
    this.clearTimer(this.appear);
  }

  /** Shows `text` in the middle of a container if `isEmpty` is true. Otherwise, hides the text. */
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
