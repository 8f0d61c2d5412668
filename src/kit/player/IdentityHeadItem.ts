import { personalityId } from '#data/player/PlayerData';
import { PathUtil } from '#framework/util/PathUtil';
import type { Body } from '#protocol/message';
import { type CmdPlayerPersonality, CmdPlayerPersonalityType } from '#protocol/net';
import { IdentityHeadItemUI } from '#ui/identity/item/IdentityHeadItem';

const PLAIN_FRAME = 'ui/kit/avatar.png';

/** A player's head in her frame. */
export class IdentityHeadItem extends IdentityHeadItemUI {
  override $varName = 'IdentityHeadItem';

  setData(personality: readonly Body<CmdPlayerPersonality>[]): void {
    const { avatar, avatarFrame } = CmdPlayerPersonalityType;
    this.setDataById(personalityId(personality, avatar), personalityId(personality, avatarFrame));
  }

  setDataById(avatarId: number, frameId: number): void {
    this.imgHead.skin = PathUtil.getHeadImgUrl(avatarId);
    this.imgFrame.skin = PathUtil.getHeadFrameUrl(frameId) || PLAIN_FRAME;
  }

  setVip(level: number): void {
    this.lbVip.visible = level > 0;
    this.lbVip.text = `V${level}`;
  }
}
