import { MainlineBossItemUI } from '#ui/mainline/item/MainlineBossItem';

/** Label above an enemy on the story map. */
export class MainlineBossItem extends MainlineBossItemUI {
  setBoss(text: string): void {
    this.lbBoss.text = text;
    this.pivotX = this.width / 2;
    this.pivotY = this.height;
  }
}
