import { MainCityArrowItemUI } from '#ui/mainCity/item/MainCityArrowItem';

/** Small arrow that shows or hides a list of icons. Has a badge if one of the hidden icons has a badge. */
export class MainCityArrowItem extends MainCityArrowItemUI {
  leftArrow = true;
  private folded = false;

  initLeftArrow(): void {
    this.set(true);
  }
  initRightArrow(): void {
    this.set(false);
  }

  private set(left: boolean): void {
    this.leftArrow = left;
    const { imgArrow, imgRp } = this;
    imgArrow.rotation = left ? 0 : 180;
    imgRp.right = 0;
    imgRp.top = left ? -10 : -8;
    this.fold = this.folded;
  }

  get fold(): boolean {
    return this.folded;
  }
  set fold(on: boolean) {
    this.folded = on;
    this.imgArrow.skin = on ? 'ui/main/main_btn_sq02.png' : 'ui/main/main_btn_sq01.png';
  }

  set rpShow(on: boolean) {
    this.imgRp.visible = on;
  }
}
