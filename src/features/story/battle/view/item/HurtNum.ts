import { ease } from '#engine/ease';
import type { Node, XY } from '#engine/Node';
import { tween } from '#engine/Tween';
import { HurtNumUI } from '#ui/battle/item/HurtNum';

const RISE = 70;
const MS = 1000;

/** Damage number that rises from the fighter who was hit. */
export class HurtNum extends HurtNumUI {
  startHurtAnim({ x, y }: XY, damage: number, parent: Node): this {
    this._txt.text = `-${Math.floor(damage)}`;
    this.pivotX = this._txt.width / 2;
    parent.addChild(this).pos(x, y).scale(1.5);
    const away = { scaleX: 1, scaleY: 1, y: y - RISE };
    tween(this, away, MS, { ease: ease.backOut, done: () => this.destroy() });
    return this;
  }

  showCrit(): void {
    this.imgCrit.visible = true;
  }
}
