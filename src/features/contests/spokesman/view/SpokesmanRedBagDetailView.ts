/*
 * Lets the spokesman choose friends for red packets on one tab and see who has a record of packets
 * on the other. The tab sets isRecord, and both the list and the bulk sending use the friends that
 * belong to that tab. Changes to the friends or to the daily count build the list again.
 */
import type { FriendInfo } from '#features/people/friend/FriendInfo';
import { FriendProxy } from '#features/people/friend/FriendProxy';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { bindTabs } from '#kit/view/bindTabs';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { SpokesmanRedBagDetailViewUI } from '#ui/spokesman/SpokesmanRedBagDetailView';
import { SpokesmanProxy } from '../SpokesmanProxy';
import { sendFriendRedPacket } from '../sendFriendRedPacket';
import { isRedPacketSelected } from './item/SpokesmanFriendItem';

/** Lists the spokesman's friends, and sends red packets to one friend or to several selected friends at once. */
export class SpokesmanRedBagDetailView extends view(SpokesmanRedBagDetailViewUI) {
  private isRecord = false;

  protected override listens(): EventHandlers {
    return onAny([CmdCode.SpokesmanInfo, CmdCode.SpokesmanRedPackage, NotifyName.FRIEND_OPERATE], this.show);
  }

  protected override onInitUI(): void {
    const { btnAutoGive, tab } = this.ui;
    btnAutoGive.clickHandler = () => this.senRedEnvelopes();
    bindTabs(tab, [false, true], {
      label: (isRecord) => (isRecord ? Language.zz53 : Language.zz52),
      select: (isRecord) => {
        this.isRecord = isRecord;
        this.show();
      },
    });
  }

  /**
   * The first tab has all friends by friendValue, the second only those with a record, by its
   * size. Equal values are ordered by power: of two friends with a value of 50, the stronger comes
   * first. Sorting works on a new array in both cases, because sort() would otherwise reorder the
   * proxy's own list.
   */
  private get friends(): FriendInfo[] {
    const all = FriendProxy.re.getFriendList();
    if (!this.isRecord) return [...all].sort((a, b) => b.friendValue - a.friendValue || b.power - a.power);
    return all.filter(({ rpRecord }) => rpRecord > 0).sort((a, b) => b.rpRecord - a.rpRecord || b.power - a.power);
  }

  private show(): void {
    const { friendList, lbCount, noList, recordBox } = this.ui;
    const { friends, isRecord } = this;
    lbCount.text = `${SpokesmanProxy.re.infoVO.dailyRPCount}${Language.w15}`;
    // Each row also carries the tab, so that the item can tell which of the two lists it belongs
    // to.
    friendList.array = friends.map((friend) => ({ friend, isRecord }));
    noList.text = isRecord ? Language.zz69 : Language.p291;
    recordBox.visible = isRecord && friends.length > 0;
  }

  /** Sends red packets to all selected friends. The server refuses those beyond the daily limit. */
  private senRedEnvelopes(): void {
    // Only friends on the open tab count, so a selected friend without a record is skipped on the
    // second tab.
    const chosen = this.friends.filter(isRedPacketSelected);
    // Friends who already got a packet are dropped: of 3 selected friends with 1 already served, 2
    // requests go out. The full selection is kept apart to tell "nobody selected" from "all
    // served", which have different tips.
    const open = chosen.filter(({ rpIsSend }) => !rpIsSend);
    if (SpokesmanProxy.re.infoVO.dailyRPCount <= 0) gameHooks.showTips(Language.z18);
    else if (chosen.length === 0) gameHooks.showTips(Language.zz70);
    else if (open.length === 0) gameHooks.showTips(Language.zz73);
    else void submit(this.ui.btnAutoGive, () => Promise.all(open.map(sendFriendRedPacket)));
  }
}
