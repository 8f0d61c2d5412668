import type { ItemVO } from '#data/item/ItemVO';
import { ease } from '#engine/ease';
import { PuckyBoxItemUI } from '#ui/pucky/item/PuckyBoxItem';

/** Mystery box. `prize` is undefined while the box is closed. */
export interface PuckyBox {
  readonly place: number;
  readonly prize: ItemVO | undefined;
}

const COLOURS = 3;
const OPEN_MS = 700;

export class PuckyBoxItem extends PuckyBoxItemUI {
  set dataSource(box: PuckyBox) {
    const colour = (box.place % COLOURS) + 1;
    this.imgBottom.skin = `ui/pucky/base${colour}.png`;
    this.imgTop.skin = `ui/pucky/lid${colour}.png`;
    this.show(box.prize);
  }

  private show(prize: ItemVO | undefined): void {
    this.imgTop.visible = !prize;
    this.imgItem.visible = prize !== undefined;
    if (prize) this.imgItem.setData(prize);
  }

  /** Plays the animation of an opening box: the reward rises out of it. */
  playOpen(prize: ItemVO): void {
    this.show(prize);
    this.imgItem.sway.from({ y: 70, scaleX: 0.2, scaleY: 0.2 }, OPEN_MS, ease.backOut);
  }
}
