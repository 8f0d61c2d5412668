import type { Image } from '#engine/ui/Image';
import type { Label } from '#engine/ui/Label';
import { redPacketStyle } from '../looks';

interface Parts {
  readonly imgBg: Image;
  readonly imgTag: Image;
  readonly lbCount: Label;
  readonly lbDesc: Label;
}

/** Displays the front of a red packet: the amount, the greeting, and the colours for its kind (server or guild). */
export function showRedPacket({ imgBg, imgTag, lbCount, lbDesc }: Parts, refId: number): void {
  const { amount, packet, row, tag, text } = redPacketStyle(refId);
  imgBg.skin = packet;
  imgTag.skin = tag;
  lbCount.text = row?.diamondCount ?? '';
  lbCount.color = amount;
  lbDesc.text = row?.desc ?? '';
  lbDesc.color = text;
}
