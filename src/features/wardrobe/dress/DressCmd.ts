import type { Command, Notification } from '#framework/facade/Notification';
import type { CmdPlayerMansionInfoRspMsg } from '#protocol/net';
import { DressProxy } from './DressProxy';

/** Reads the player's clothes from the response about the player's home, until the saved outfits are loaded. */
export class DressCmd implements Command {
  execute({ body }: Notification<CmdPlayerMansionInfoRspMsg>): void {
    DressProxy.re.postPlayerMansionInfo(body);
  }
}
