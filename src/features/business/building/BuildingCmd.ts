import type { Command, Notification } from '#framework/facade/Notification';
import { NotifyName } from '#framework/facade/NotifyName';
import { SocketMgr } from '#framework/net/SocketMgr';
import { BuildingProxy } from './BuildingProxy';

/** Handles the timers of random events: removes an expired event, or requests the current events from the server. */
export class BuildingCmd implements Command {
  execute({ name, body }: Notification): void {
    if (name === NotifyName.REMOVE_RANDOM_EVENT) BuildingProxy.re.removeBuildingRandomEventInfoVO(body[0], body[1]);
    // A timer triggers this request, so it must not block the player's taps.
    else SocketMgr.it.quietly(() => void BuildingProxy.re.sendBuildingRandomEventInfo());
  }
}
