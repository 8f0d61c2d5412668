import { Skeleton } from '#engine/skeleton/Skeleton';
import type { BattleTalentInfo } from '#protocol/net';
import { PlayerItemUI } from '#ui/battle/item/PlayerItem';

/** Fighter in the row of a team during a battle: a partner of the player, or an opponent. */
export class PlayerItem extends PlayerItemUI {
  private glow: Skeleton[] = [];

  updateView(fighter: BattleTalentInfo): void {
    this.comBase.setData(fighter);
    this.comBase.cacheAsBitmap = true;
    this.gray = Number(fighter.hp) === 0;
  }

  /** Switches the glow of the current fighter on or off. */
  select(on: boolean): void {
    if (on && this.glow.length === 0) this.glow = [this.light(''), this.light('lighter')];
    for (const light of this.glow) light.visible = on;
  }

  private light(blend: '' | 'lighter'): Skeleton {
    const light = this.addChild(new Skeleton()).pos(this.width / 2, this.height / 2);
    light.blend = blend;
    light.load('effect/fight/select.sk');
    return light;
  }
}
