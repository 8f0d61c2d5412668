import { GlobalData } from '#data/player/GlobalData';
import type { Node } from '#engine/Node';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { submit } from '#kit/view/tap';
import type { CmdRedPacketBaseInfo } from '#protocol/net';
import { redPacketStyle } from './looks';
import { RedPacketProxy } from './RedPacketProxy';

export type UnsentPacket = Pick<CmdRedPacketBaseInfo, 'uniqueId' | 'refId'>;

/** Sends a red packet to the server or guild. Shows a tip and returns false if a required guild is missing. */
export function sendRedPacket(control: Node, { uniqueId, refId }: UnsentPacket): boolean {
  const mayGo = redPacketStyle(refId).isWorld || GlobalData.player.guildId > 0;
  if (mayGo) void submit(control, () => RedPacketProxy.re.sendRedPacketSend(uniqueId));
  else gameHooks.showTips(Language.p176);
  return mayGo;
}
