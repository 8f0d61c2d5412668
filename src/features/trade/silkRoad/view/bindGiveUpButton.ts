import type { Node } from '#engine/Node';
import { AppFacade } from '#framework/facade/AppFacade';
import { Language } from '#framework/Language';
import type { BaseMediator } from '#framework/view/BaseMediator';
import { UIHelper } from '#kit/UIHelper';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import type { CmdSilkRoadEvent } from '#protocol/net';
import { SilkRoadProxy } from '../SilkRoadProxy';

/** Lets the player give up a caravan event with `button`. Closes the dialog when the event ends at midnight. */
export function bindGiveUpButton(dialog: BaseMediator, button: Node, { eventUniqueId }: CmdSilkRoadEvent): void {
  AppFacade.it.listen(button, {
    [CmdCode.SilkRoadEventBc]: () => {
      const isWaiting = SilkRoadProxy.re.getEvents().some((event) => event.eventUniqueId === eventUniqueId);
      if (isWaiting || !button.visible) return;
      UIHelper.showTips(Language.p181);
      dialog.destroy();
    },
  });
  button.clickHandler = async () => {
    const send = () => SilkRoadProxy.re.sendSilkRoadDealEvent(eventUniqueId, { giveUp: true });
    if (await submit(button, send)) dialog.destroy();
  };
}
