import { Minute } from '#framework/constants';
import { ECommonState } from '#framework/enums/views';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { ViewMgr } from '#framework/view/ViewMgr';
import { kitHooks } from '#kit/hooks';
import { ask } from '#kit/view/tap';
import type { CmdFlowerGiftVO } from '#protocol/net';
import { IndustryGiveFlowerItemUI } from '#ui/industry/item/IndustryGiveFlowerItem';
import { BuildingRefMgr } from '../../../building/BuildingRefs';
import { IndustryProxy } from '../../../building/IndustryProxy';
import { FriendProxy } from '../../../friend/FriendProxy';

/** Somebody who sent a flower, and the way to give one back. */
export class IndustryGiveFlowerItem extends IndustryGiveFlowerItemUI {
  override $varName = 'IndustryGiveFlowerItem';
  private gift: CmdFlowerGiftVO | undefined;

  constructor() {
    super();
    this.head.mouseEnabled = true;
    this.head.on('click', this, () => this.gift && kitHooks.showPlayer(this.gift.playerId, 0));
    this.btnAction.clickHandler = () => this.gift && this.giveBack(this.gift);
  }

  set dataSource(gift: CmdFlowerGiftVO | undefined) {
    this.gift = gift;
    if (!gift) return;
    const { playerId, playerName, playerPersonality, sendTime, buildingId } = gift;
    const flowers = IndustryProxy.re.getFlowerInfoVO();
    const ago = TimerUtils.leftTime3(Math.max(Minute, TimerUtils.serverTime - longToNumber(sendTime)));
    this.head.setData(playerPersonality);
    this.lblName.text = playerName;
    this.lblTips.text = StringUtil.format(Language.w58, ago, BuildingRefMgr.it.getBuildingRefById(buildingId)?.name);
    this.lblGet.text = `${flowers.getAllGetTimer(playerId)}`;
    this.lblSend.text = `${flowers.getAllSendTimer(playerId)}`;
    this.imgNew.visible = IndustryProxy.re.getNewGivePlayerId().includes(playerId);
    this.imgGive.visible = flowers.isAlreadyGive(playerId);
    this.btnAction.visible = flowers.isGiveState(playerId) === ECommonState.Can;
  }

  private async giveBack({ playerId, playerName }: CmdFlowerGiftVO): Promise<void> {
    const shops = await ask(this.btnAction, () => FriendProxy.re.sendOtherBuildInfo(playerId));
    if (!shops) return;
    const shop = IndustryProxy.re.getCanGiveflowerIndustry(shops.effectInfo, shops.industry);
    ViewMgr.it.push('IndustryViewOthers', [shops, shop, playerName]);
  }
}
