import { PlayerProxy } from '#data/player/PlayerProxy';
import { RPMgr } from '#data/redpoint/RPMgr';
import { PathUtil } from '#framework/util/PathUtil';
import { CmdPlayerPersonalityType } from '#protocol/net';
import { PlayerPersonalityItemUI } from '#ui/player/item/PlayerPersonalityItem';
import { isPersonalityOwned, isPersonalityWorn, type Personality, personalityKinds } from '../../personalities';

/** Avatar, avatar frame or chat bubble in the selection list. */
export class PlayerPersonalityItem extends PlayerPersonalityItemUI {
  get selected(): boolean {
    return this.imgSelect.visible;
  }

  set selected(on: boolean) {
    this.imgSelect.visible = on;
  }

  set dataSource(one: Personality) {
    const { type, id } = one;
    const isBubble = type === CmdPlayerPersonalityType.chatBubble;
    this.$f4 = personalityKinds[type - 1]!.tag + id;
    this.viewHead.visible = !isBubble;
    this.imgBubble.skin = isBubble ? PathUtil.getChatBubbleUrl(id) : '';
    if (type === CmdPlayerPersonalityType.avatar) this.viewHead.setDataById(id, 0);
    else if (!isBubble) this.viewHead.setDataById(PlayerProxy.re.getMyPersonalityId(1), id);
    this.imgLock.visible = !isPersonalityOwned(one);
    this.imgWorn.visible = isPersonalityWorn(one);
    RPMgr.setIcon(PlayerProxy.re.isNewPersonalityById(type, id), this);
  }
}
