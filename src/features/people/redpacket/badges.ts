import { badges } from '#data/redpoint/badges';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { NotifyName } from '#framework/facade/NotifyName';
import { RedPacketProxy } from './RedPacketProxy';

/** Badge with the number of red packets that the player can still take today. */
export const redPacketCtrl = badges({
  fnId: eOpenRefId.Redpacket,
  on: [NotifyName.REDPACK_COUNT_REFRESH],
  lights: { info: () => RedPacketProxy.re.getMinCount() },
});
