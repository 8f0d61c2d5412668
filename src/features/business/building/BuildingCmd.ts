import type { Command, Notification } from '#framework/facade/Notification';
import { NotifyName } from '#framework/facade/NotifyName';
import { SocketMgr } from '#framework/net/SocketMgr';
import { BuildingProxy } from './BuildingProxy';

/** Keeps what happens at the shops up to date, at the times that the server set. */
export class BuildingCmd implements Command {
  execute({ name, body }: Notification): void {
    if (name === NotifyName.REMOVE_RANDOM_EVENT) BuildingProxy.re.removeBuildingRandomEventInfoVO(body[0], body[1]);
    // She may be doing anything at that time, and no tap of hers shall be lost.
    else SocketMgr.it.quietly(() => void BuildingProxy.re.sendBuildingRandomEventInfo());
  }
}
