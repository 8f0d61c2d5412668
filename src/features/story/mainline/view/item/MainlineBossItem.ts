import { MainlineBossItemUI } from '#ui/mainline/item/MainlineBossItem';

/** Over somebody who won't let her pass. */
export class MainlineBossItem extends MainlineBossItemUI {
  setBoss(text: string): void {
    this.lbBoss.text = text;
    this.pivotX = this.width / 2;
    this.pivotY = this.height;
  }
}
