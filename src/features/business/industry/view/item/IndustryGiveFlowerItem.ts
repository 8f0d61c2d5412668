/*
 * Fills a row with the sender, the age of the gift and the flower counts in both directions, and
 * starts the way back to that player. Setting `dataSource` stores the gift and refreshes all the
 * labels. The button then loads the sender's shops, picks one that can take a flower and opens
 * `IndustryViewOthers` with them.
 */
import { colour } from '#assets/art/tokens';
import { BuildingRefMgr } from '#features/business/building/BuildingRefs';
import { IndustryProxy } from '#features/business/building/IndustryProxy';
import type { FriendInfo } from '#features/people/friend/FriendInfo';
import { FriendProxy } from '#features/people/friend/FriendProxy';
import { Minute } from '#framework/constants';
import { ECommonState } from '#framework/enums/views';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { ViewMgr } from '#framework/view/ViewMgr';
import { submit } from '#kit/view/tap';
import type { CmdFlowerGiftVO } from '#protocol/net';
import { IndustryGiveFlowerItemUI } from '#ui/industry/item/IndustryGiveFlowerItem';

/** Player who sent a flower, with a button to send one back. */
export class IndustryGiveFlowerItem extends IndustryGiveFlowerItemUI {
  private gift: CmdFlowerGiftVO | undefined;

  constructor() {
    super();
    // Does nothing until a gift has been set.
    this.btnAction.clickHandler = () => this.gift && this.giveBack(this.gift);
  }

  set dataSource(gift: CmdFlowerGiftVO) {
    this.gift = gift;
    const { playerId, playerName, playerPersonality, sendTime, buildingId } = gift;
    const flowers = IndustryProxy.re.getFlowerInfoVO();
    // The age is at least one minute, so a gift sent 20 seconds ago, or one with a time slightly
    // ahead of `serverTime`, is shown as a minute old.
    const ago = TimerUtils.leftTime3(Math.max(Minute, TimerUtils.serverTime - longToNumber(sendTime)));
    this.head.setData(playerPersonality);
    this.head.leadTo(playerId);
    this.lblName.text = playerName;
    this.showFriend(FriendProxy.re.getFriendInfo(playerId));
    this.lblTips.text = StringUtil.format(Language.w58, ago, BuildingRefMgr.it.getBuildingRefById(buildingId)?.name);
    this.lblGet.text = `${flowers.getAllGetTimer(playerId)}`;
    this.lblSend.text = `${flowers.getAllSendTimer(playerId)}`;
    this.imgNew.visible = IndustryProxy.re.getNewGivePlayerId().includes(playerId);
    this.imgGive.visible = flowers.isAlreadyGive(playerId);
    // Hidden unless a flower can be given now, so `giveBack` doesn't check the state again.
    this.btnAction.visible = flowers.isGiveState(playerId) === ECommonState.Can;
  }

  /** Shows that a friend is online, or how long the friend has been offline. Empty if the sender isn't a friend. */
  private showFriend(friend: FriendInfo | undefined): void {
    const { lblTime } = this;
    lblTime.text = !friend ? '' : friend.isOnline ? Language.p115 : TimerUtils.offLineTime(friend.offlineTime);
    lblTime.color = friend?.isOnline ? colour.good : colour.soft;
  }

  private async giveBack({ playerId, playerName }: CmdFlowerGiftVO): Promise<void> {
    const shops = await submit(this.btnAction, () => FriendProxy.re.sendOtherBuildInfo(playerId));
    // The row may be destroyed while the request runs, and the request may yield nothing. In both
    // cases no view is opened.
    if (!shops || this.destroyed) return;
    // The id may be 0 if no shop can take a flower; `IndustryViewOthers` accepts that and shows
    // its message.
    const shop = IndustryProxy.re.getCanGiveflowerIndustry(shops.effectInfo, shops.industry);
    ViewMgr.it.push('IndustryViewOthers', [shops, shop, playerName]);
  }
}
