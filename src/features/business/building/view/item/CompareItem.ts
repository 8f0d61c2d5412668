import { CompareItemUI } from '#ui/building/item/CompareItem';

/** Compares the current value with the next one. Without `next`, shows only the current value. */
export class CompareItem extends CompareItemUI {
  show(name: string, now: string, next = ''): void {
    this.lbName.text = name;
    this.lbCur.text = now;
    this.lbNext.text = next;
    this.imgArrow.visible = next !== '';
  }
}
