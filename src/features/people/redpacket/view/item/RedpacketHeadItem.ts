import type { MessageBody } from '#protocol/message';
import type { CmdPlayerPersonality } from '#protocol/net';
import { RedpacketHeadItemUI } from '#ui/redpacket/item/RedpacketHeadItem';

/** Avatar with level and VIP level, for the dialogs about red packets. */
export class RedpacketHeadItem extends RedpacketHeadItemUI {
  setLv(level: number): void {
    this.lbLv.text = level;
  }
  setVipLv(level: number): void {
    this.lbVip.text = `VIP${level}`;
  }
  setHead(personality: readonly MessageBody<CmdPlayerPersonality>[]): void {
    this.head.setData(personality);
  }
}
