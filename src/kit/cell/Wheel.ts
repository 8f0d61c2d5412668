import type { ItemVO } from '#data/item/ItemVO';
import { ease } from '#engine/ease';
import { tween } from '#engine/Tween';
import { Image } from '#engine/ui/Image';
import { WheelUI } from '#ui/frame/wheel';
import { ItemBox } from '../item/ItemBox';

const SLOTS = 12;
const TURN = 360 / SLOTS;
const REACH = 214;
const SIZE = 0.6;
const MARK = 72;
const ROUNDS = 2;
const ROUNDS_MS = 1000;
const SLOT_MS = 80;

/** Lottery wheel with twelve prizes, clockwise from the top. */
export class Wheel extends WheelUI {
  /** Shows the prizes on the wheel. Marks those in `grand` with a crown and those in `special` with a star. */
  show(prizes: readonly ItemVO[], grand: readonly ItemVO[] = [], special: readonly ItemVO[] = []): void {
    const { boxPrizes } = this;
    boxPrizes.destroyChildren();
    for (const [slot, prize] of prizes.entries()) {
      const angle = (slot * TURN * Math.PI) / 180;
      const box = boxPrizes.addChild(new ItemBox());
      box.scale(SIZE);
      box.setData(prize);
      if (grand.includes(prize)) mark(box, 'crown');
      if (special.includes(prize)) mark(box, 'star');
      const { displayWidth, displayHeight } = box;
      box.x = boxPrizes.width / 2 + Math.sin(angle) * REACH - displayWidth / 2;
      box.y = boxPrizes.height / 2 - Math.cos(angle) * REACH - displayHeight / 2;
    }
  }

  /** Index of the highlighted prize, clockwise from the top. */
  get slot(): number {
    return Math.round(this.imgLight.rotation / TURN) % SLOTS;
  }
  set slot(value: number) {
    this.imgLight.rotation = value * TURN;
  }

  /** Moves the highlight around the wheel twice and stops at a prize. `haste` multiplies the speed. */
  turnTo(slot: number, haste = 1): Promise<void> {
    const steps = ROUNDS * SLOTS + ((slot - this.slot + SLOTS) % SLOTS);
    const from = this.slot * TURN;
    this.imgLight.rotation = from;
    return new Promise((done) => {
      const ms = (ROUNDS_MS + steps * SLOT_MS) / haste;
      tween(this.imgLight, { rotation: from + steps * TURN }, ms, { ease: ease.quartOut, done });
    });
  }
}

function mark(box: ItemBox, icon: 'crown' | 'star'): void {
  const image = box.addChild(new Image());
  image.skin = `ui/kit/icon/${icon}.png`;
  image.size(MARK, MARK).pos(box.width - MARK * 0.7, -MARK * 0.4);
}
