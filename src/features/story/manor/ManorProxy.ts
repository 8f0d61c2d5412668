import type { PointerEvent } from '#engine/Stage';
import { FriendProxy } from '#features/people/friend/FriendProxy';
import { StateProxy } from '#framework/facade/StateProxy';
import { request } from '#framework/net/request';
import { SocketMgr } from '#framework/net/SocketMgr';
import { pushView } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { CmdHomeInfoRspMsg } from '#protocol/net';

type Clothes = readonly number[];

interface Homes {
  /** The player's own manor (home). Until it is unlocked, its list of areas is empty and its prosperity is 0. */
  manor: CmdHomeInfoRspMsg;
  readonly hostesses: Map<number, Promise<Clothes>>;
}

/** State of the player's manor (home), and a cache of the clothes that other players wear in their manors. */
export class ManorProxy extends StateProxy<Homes> {
  static override readonly NAME: string = 'ManorProxy';
  declare static readonly re: ManorProxy;

  protected fresh(): Homes {
    return { manor: new CmdHomeInfoRspMsg(), hostesses: new Map() };
  }

  override onRegister(): void {
    SocketMgr.it.on(CmdCode.HomeProsperityBc, this, () => void this.requestHomeInfo());
  }

  requestHomeInfo = () =>
    request(CmdCode.HomeInfo, null, (answer) => {
      this.state.manor = answer;
    });

  isMyAreaUnlock = (areaId: number): boolean => this.state.manor.unlockAreaIds.includes(areaId);
  getProsperity = (): number => this.state.manor.prosperity;

  /** Returns the ids of the clothes that a manor's owner wears. Cached, unless the request fails (empty list). */
  getHostess(playerId: number): Promise<Clothes> {
    const known = this.state.hostesses.get(playerId);
    if (known) return known;
    const asked = FriendProxy.re
      .sendOtherHomeInfo(playerId)
      .then(({ clothingInfo }) => clothingInfo?.look?.clothingRefId ?? [])
      .catch(() => {
        this.state.hostesses.delete(playerId);
        return [];
      });
    this.state.hostesses.set(playerId, asked);
    return asked;
  }

  /** Opens the manor (home) of the player with this id, which can also be the current player's own. */
  async visitFeastPlayerManor(tap: PointerEvent, playerId: number): Promise<void> {
    const control = tap.currentTarget;
    const card = await FriendProxy.re.sendOtherPlayerDesc(playerId);
    if (card) pushView(control, 'OtherHomeView', card);
  }
}
