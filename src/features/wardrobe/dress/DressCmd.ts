import type { Command, Notification } from '#framework/facade/Notification';
import type { CmdPlayerMansionInfoRspMsg } from '#protocol/net';
import { DressProxy } from './DressProxy';

/** Her home also knows what she wears. */
export class DressCmd implements Command {
  execute({ body }: Notification<CmdPlayerMansionInfoRspMsg>): void {
    DressProxy.re.postPlayerMansionInfo(body);
  }
}
