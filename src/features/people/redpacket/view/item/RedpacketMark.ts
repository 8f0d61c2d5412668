import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { AppFacade } from '#framework/facade/AppFacade';
import { onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { CmdCode } from '#protocol/codes';
import { RedpacketMarkUI } from '#ui/redpacket/item/RedpacketMark';
import { RedPacketProxy } from '../../RedPacketProxy';

/** Icon on the chat preview, visible while the player can take red packets. */
export class RedpacketMark extends RedpacketMarkUI {
  constructor() {
    super();
    AppFacade.it.listen(this, onAny([NotifyName.REDPACK_COUNT_REFRESH, CmdCode.FuncOpenBc], this.update));
    this.update();
  }

  private update(): void {
    const { chat, Redpacket } = eOpenRefId;
    const isOpen = [chat, Redpacket].every((id) => gameHooks.functionClosed(id) === '');
    this.visible = isOpen && RedPacketProxy.re.getMinCount() > 0;
  }
}
