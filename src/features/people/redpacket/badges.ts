import { badges } from '#data/redpoint/badges';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { NotifyName } from '#framework/facade/NotifyName';
import { RedPacketProxy } from './RedPacketProxy';

/** Badge of the red packets. Shows how many packets the player can take now. */
export const redPacketCtrl = badges({
  fnId: eOpenRefId.Redpacket,
  on: [NotifyName.REDPACK_COUNT_REFRESH],
  lights: { info: () => RedPacketProxy.re.getMinCount() },
});
