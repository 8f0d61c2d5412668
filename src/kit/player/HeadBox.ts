import type { MessageBody } from '#protocol/message';
import type { CmdPlayerPersonality } from '#protocol/net';
import { HeadBoxUI } from '#ui/kit/player/HeadBox';

type Personality = readonly MessageBody<CmdPlayerPersonality>[];

/** Portrait of a player with the VIP level (`setData`) or the name (`showName`) below. */
export class HeadBox extends HeadBoxUI {
  setData(personality: Personality, vip = 0): void {
    this.showName(personality, `VIP.${vip}`);
  }

  showName(personality: Personality, name = ''): void {
    this.viewHead.setData(personality);
    this.lbName.text = name;
  }

  showHead(personality: Personality): void {
    this.showName(personality);
  }
}
