import { GlobalData } from '#data/player/GlobalData';
import type { Node } from '#engine/Node';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { submit } from '#kit/view/tap';
import type { CmdRedPacketBaseInfo } from '#protocol/net';
import { packetLook } from './looks';
import { RedPacketProxy } from './RedPacketProxy';

export type Packet = Pick<CmdRedPacketBaseInfo, 'uniqueId' | 'refId'>;

/**
 * Sends a packet to all players of the server, or to the guild. Returns false and shows a tip if the player has no
 * guild.
 */
export function sendPacket(control: Node, { uniqueId, refId }: Packet): boolean {
  const mayGo = packetLook(refId).isWorld || GlobalData.player.guildId > 0;
  if (mayGo) void submit(control, () => RedPacketProxy.re.sendRedPacketSend(uniqueId));
  else gameHooks.showTips(Language.p176);
  return mayGo;
}
