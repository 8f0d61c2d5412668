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
  /** The player's own manor. Has no areas and no prosperity until it is unlocked. */
  manor: CmdHomeInfoRspMsg;
  readonly hostesses: Map<number, Promise<Clothes>>;
}

/** The player's manor, and the clothes of other players in theirs. */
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

  /** Ids of the clothes that a manor's owner wears. Cached, unless the request fails: then the list is empty. */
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

  /** Opens the manor of a player, who may also be this one. */
  async visitFeastPlayerManor(tap: PointerEvent, playerId: number): Promise<void> {
    const control = tap.currentTarget;
    const card = await FriendProxy.re.sendOtherPlayerDesc(playerId);
    if (card) pushView(control, 'OtherHomeView', card);
  }
}
