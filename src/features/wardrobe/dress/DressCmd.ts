import type { Command, Notification } from '#framework/facade/Notification';
import type { CmdPlayerMansionInfoRspMsg } from '#protocol/net';
import { DressProxy } from './DressProxy';

/** Updates the worn clothes from the response about the player's home, which contains them, too. */
export class DressCmd implements Command {
  execute({ body }: Notification<CmdPlayerMansionInfoRspMsg>): void {
    DressProxy.re.postPlayerMansionInfo(body);
  }
}
