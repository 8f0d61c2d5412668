import { openedPacket, type PacketDesign, packetFront, packetSeal } from '../scenes/packets';
import type { PictureRule } from './request';

/** Designs of red packets: the first for packets to the whole server, the second for packets to a guild. */
const prints: readonly [PacketDesign, PacketDesign] = [
  { colour: '#e8505a', motif: 'lantern' },
  { colour: '#8f76d0', motif: 'flower' },
];
const printOf = (number: number): PacketDesign => prints[(number - 1) % prints.length]!;

export const redPacketPictureRules: readonly PictureRule[] = [
  [/^ui\/redpacket\/hb_img_0\d$/, ({ number }) => packetFront(printOf(number))],
  [/^ui\/redpacket\/hb_open_/, ({ number }) => openedPacket(printOf(number))],
  [/^ui\/redpacket\/hb_img_1\d$/, ({ number }) => packetSeal(number === 11 ? 'city' : 'guild')],
];
