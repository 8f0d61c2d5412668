import type { Command, Notification } from '#framework/facade/Notification';
import { NotifyName } from '#framework/facade/NotifyName';
import { SocketMgr } from '#framework/net/SocketMgr';
import { BuildingProxy } from './BuildingProxy';

/** Removes expired shop events, and fetches new ones at the times that the server has set. */
export class BuildingCmd implements Command {
  execute({ name, body }: Notification): void {
    if (name === NotifyName.REMOVE_RANDOM_EVENT) BuildingProxy.re.removeBuildingRandomEventInfoVO(body[0], body[1]);
    // Runs at any time, so the request must not block the player's taps.
    else SocketMgr.it.quietly(() => void BuildingProxy.re.sendBuildingRandomEventInfo());
  }
}
