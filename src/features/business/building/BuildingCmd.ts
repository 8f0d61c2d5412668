import type { Command, Notification } from '#framework/facade/Notification';
import { NotifyName } from '#framework/facade/NotifyName';
import { SocketMgr } from '#framework/net/SocketMgr';
import { BuildingProxy } from './BuildingProxy';

/** Called by the timers of random events. Removes an expired event, or requests new events when they are due. */
export class BuildingCmd implements Command {
  execute({ name, body }: Notification): void {
    if (name === NotifyName.REMOVE_RANDOM_EVENT) BuildingProxy.re.removeBuildingRandomEventInfoVO(body[0], body[1]);
    // A timer triggers this request, so it must not block the player's taps.
    else SocketMgr.it.quietly(() => void BuildingProxy.re.sendBuildingRandomEventInfo());
  }
}
