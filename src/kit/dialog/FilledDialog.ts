import type { Node } from '#engine/Node';
import { BaseMediator } from '#framework/view/BaseMediator';

/** A dialog that shows its arguments and nothing else: it is filled anew whenever it is opened. */
export abstract class FilledDialog<U extends Node, A> extends BaseMediator<U, A> {
  protected abstract readonly layout: new () => U;

  protected abstract updateUI(): void;

  override init(): void {
    this.toDialog();
    this.setViewComponent(new this.layout());
  }

  protected override onInitUI(): void {
    this.updateUI();
  }

  override onReopen(): void {
    this.updateUI();
  }
}
