import type { Node } from '#engine/Node';
import { ask } from '#kit/view/tap';
import type { CmdSilkRoadEvent } from '#protocol/net';
import { SilkRoadProxy } from '../SilkRoadProxy';

/** She goes on without it. */
export function giveUp(dialog: { destroy(): void }, button: Node, { eventUniqueId }: CmdSilkRoadEvent): void {
  button.clickHandler = async () => {
    const send = () => SilkRoadProxy.re.sendSilkRoadDealEvent(eventUniqueId, { giveUp: true });
    if (await ask(button, send)) dialog.destroy();
  };
}
