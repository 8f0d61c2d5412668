import type { PointerEvent } from '#engine/Stage';
import { FriendProxy } from '#features/people/friend/FriendProxy';
import { proxyOf } from '#framework/facade/BaseProxy';
import { StateProxy } from '#framework/facade/StateProxy';
import { open } from '#kit/view/tap';

type Clothes = readonly number[];

/** The player's manor, and the homes of others. Until its gates open the manor has neither areas nor prosperity. */
export class ManorProxy extends StateProxy<Map<number, Promise<Clothes>>> {
  static override readonly NAME: string = 'ManorProxy';

  static get re(): ManorProxy {
    return proxyOf(this);
  }

  protected fresh(): Map<number, Promise<Clothes>> {
    return new Map();
  }

  isMyAreaUnlock(_areaId: number): boolean {
    return false;
  }

  getProsperity(): number {
    return 0;
  }

  /** What the lady of a house wears; asked once for each. */
  getHostess(playerId: number): Promise<Clothes> {
    const known = this.state.get(playerId);
    if (known) return known;
    const asked = FriendProxy.re
      .sendOtherHomeInfo(playerId)
      .then(({ clothingInfo }) => clothingInfo?.look?.clothingRefId ?? [])
      .catch(() => {
        this.state.delete(playerId);
        return [];
      });
    this.state.set(playerId, asked);
    return asked;
  }

  /** Calls on somebody, who may be the player herself. */
  async visitFeastPlayerManor(tap: PointerEvent, playerId: number): Promise<void> {
    const control = tap.currentTarget;
    const card = await FriendProxy.re.sendOtherPlayerDesc(playerId);
    if (card) open(control, 'OtherHomeView', card);
  }
}
