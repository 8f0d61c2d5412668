import { CompareItemUI } from '#ui/building/item/CompareItem';

/** A value now and after the next step; without one there is only the value. */
export class CompareItem extends CompareItemUI {
  show(name: string, now: string, next = ''): void {
    this.lbName.text = name;
    this.lbCur.text = now;
    this.lbNext.text = next;
    this.imgArrow.visible = next !== '';
  }
}
