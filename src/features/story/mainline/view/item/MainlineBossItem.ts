import { MainlineBossItemUI } from '#ui/mainline/item/MainlineBossItem';

/** Label above a character on the story map who starts a battle. */
export class MainlineBossItem extends MainlineBossItemUI {
  setBoss(text: string): void {
    this.lbBoss.text = text;
    this.pivotX = this.width / 2;
    this.pivotY = this.height;
  }
}
