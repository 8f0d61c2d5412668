import { CompareItemUI } from '#ui/building/item/CompareItem';

/** Shows a value before and after a change, or only the current value if `next` is empty. */
export class CompareItem extends CompareItemUI {
  show(name: string, now: string, next = ''): void {
    this.lbName.text = name;
    this.lbCur.text = now;
    this.lbNext.text = next;
    this.imgArrow.visible = next !== '';
  }
}
