import type { FriendInfo } from '#features/people/friend/FriendInfo';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { BuildingStarRestType } from '#framework/enums/troupe';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import type { ListedPlayer, RowButton } from '#kit/cell/PersonRow';
import { confirmAction } from '#kit/view/ask';
import { bindTabs } from '#kit/view/bindTabs';
import { closeAt } from '#kit/view/closeAt';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { BuildingStarTangquanFriendDialogUI } from '#ui/buildingStar/BuildingStarTangquanFriendDialog';
import { BuildingStarProxy } from '../BuildingStarProxy';
import { friendRestBonus } from '../BuildingStarRules';

/** Lists friends who have invited the player to rest together, and friends who can be invited. */
export class BuildingStarTangquanFriendDialog extends view(BuildingStarTangquanFriendDialogUI, eOpenRefId.BuildingStar)<
  readonly [type: BuildingStarRestType]
> {
  private isAsked = true;

  protected override listens(): EventHandlers {
    const {
      BuildingStarRestDealWithInvite,
      BuildingStarRestInfo,
      BuildingStarRestInvite,
      BuildingStarRestInviteBc,
      BuildingStarRestInviteResultBc,
      BuildingStarRestInviteRevoke,
    } = CmdCode;
    return {
      ...onAny(
        [BuildingStarRestInvite, BuildingStarRestInfo, BuildingStarRestInviteRevoke, BuildingStarRestInviteBc],
        this.updateUI,
      ),
      // Close the dialog: the player now has a companion for today and can't choose another friend.
      ...onAny([BuildingStarRestDealWithInvite, BuildingStarRestInviteResultBc], () => this.destroy()),
    };
  }

  protected override onInitUI(): void {
    closeAt(this, BuildingStarProxy.re.buildingStarMainVO.endTime);
    bindTabs(this.ui.listTitle, [true, false], {
      label: (isAsked) => (isAsked ? Language.x106 : Language.x107),
      select: (isAsked) => {
        this.isAsked = isAsked;
        this.updateUI();
      },
    });
    void BuildingStarProxy.re.sendBuildingStarRestInfoReq();
  }

  protected override updateUI(): void {
    const { isAsked } = this;
    const { listFriend, imgNoneTips } = this.ui;
    const company = BuildingStarProxy.re.buildingStarTangquanVO;
    const friends = [...(isAsked ? company.receivesFriends() : company.getCoopFriend())];
    friends.sort((a, b) => b.friendValue - a.friendValue);
    listFriend.array = friends.map((friend) => this.rowOf(friend, isAsked ? accept(friend) : invite(friend)));
    imgNoneTips.text = isAsked ? Language.x108 : Language.x109;
  }

  private rowOf({ playerId, nickname, personality, friendValue }: FriendInfo, button: RowButton): ListedPlayer {
    const bonus = friendRestBonus(this.args[0], friendValue)?.effect ?? 0;
    return {
      playerId,
      name: nickname,
      personality,
      buttons: [button],
      title: StringUtil.format(Language.kk4, friendValue),
      state: `${Language.p423}+${bonus}%`,
    };
  }
}

const accept = ({ playerId, nickname }: FriendInfo): RowButton => ({
  label: Language.restTogether,
  async tap(button) {
    if (!(await confirmAction(StringUtil.format(Language.x110, nickname)))) return;
    await submit(button, () => BuildingStarProxy.re.sendBuildingStarRestDealWithInviteReq(playerId));
  },
});

function invite({ playerId }: FriendInfo): RowButton {
  const { re } = BuildingStarProxy;
  const isAsked = re.buildingStarTangquanVO.getInvites().includes(playerId);
  const send = isAsked ? re.sendBuildingStarRestInviteRevokeReq : re.sendBuildingStarRestInviteReq;
  return {
    label: isAsked ? Language.x73 : Language.x72,
    tap: (button) => void submit(button, () => send(playerId)),
  };
}
