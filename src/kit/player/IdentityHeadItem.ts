import { GlobalData } from '#data/player/GlobalData';
import { wornPersonalityId } from '#data/player/PlayerData';
import type { PointerEvent } from '#engine/Stage';
import { PathUtil } from '#framework/util/PathUtil';
import type { MessageBody } from '#protocol/message';
import { type CmdPlayerPersonality, CmdPlayerPersonalityType } from '#protocol/net';
import { IdentityHeadItemUI } from '#ui/kit/player/IdentityHeadItem';
import { trackTap } from '../dialog/trackTap';
import { kitHooks } from '../hooks';

const PLAIN_FRAME = 'ui/kit/avatar.png';

/** Portrait of a player in the frame that the player has chosen. `HeadBox` adds a text below the portrait. */
export class IdentityHeadItem extends IdentityHeadItemUI {
  private owner: readonly [playerId: number, serverId: number] = [0, 0];

  setData(personality: readonly MessageBody<CmdPlayerPersonality>[]): void {
    const { avatar, avatarFrame } = CmdPlayerPersonalityType;
    this.setDataById(wornPersonalityId(personality, avatar), wornPersonalityId(personality, avatarFrame));
  }

  setDataById(avatarId: number, frameId: number): void {
    this.imgHead.skin = PathUtil.getHeadImgUrl(avatarId);
    this.imgFrame.skin = PathUtil.getHeadFrameUrl(frameId) || PLAIN_FRAME;
  }

  /**
   * Makes a tap on the portrait open the player's profile. The list row behind the portrait doesn't receive the tap. If
   * `playerId` is 0 or belongs to the current player, the portrait doesn't react to taps.
   */
  leadTo(playerId = 0, serverId = 0): void {
    this.owner = [playerId, serverId];
    this.off('click', this, this.openCard);
    if (playerId > 0 && playerId !== GlobalData.player.playerId) this.on('click', this, this.openCard);
  }

  private openCard(tap: PointerEvent): void {
    tap.stopPropagation();
    trackTap(this, 'OtherPlayerDescDialog');
    kitHooks.showPlayer(...this.owner);
  }

  setVip(level: number): void {
    this.lbVip.visible = level > 0;
    this.lbVip.text = `V${level}`;
  }
}
