import type { Command, Notification } from '#framework/facade/Notification';
import type { CmdPlayerMansionInfoRspMsg } from '#protocol/net';
import { DressProxy } from './DressProxy';

/** Updates the player's worn clothes when the data of the player's home arrives, which contains the clothes. */
export class DressCmd implements Command {
  execute({ body }: Notification<CmdPlayerMansionInfoRspMsg>): void {
    DressProxy.re.postPlayerMansionInfo(body);
  }
}
