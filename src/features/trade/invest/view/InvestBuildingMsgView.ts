import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import { GuildProxy } from '#features/guilds/guild/GuildProxy';
import { AppFacade } from '#framework/facade/AppFacade';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { PathUtil } from '#framework/util/PathUtil';
import { ViewMgr } from '#framework/view/ViewMgr';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { InvestBuildingMsgViewUI } from '#ui/invest/InvestBuildingMsgView';
import { isDonationSuggested } from '../badges';
import { InvestProxy } from '../InvestProxy';
import { type InvestGuildPointRef, InvestRefMgr } from '../InvestRefMgr';
import type { DonatableItem } from './item/InvestDonateRow';

/** Dialog about a stronghold (a guild building): its level, the next level, and the goods to donate. */
export class InvestBuildingMsgView extends view(InvestBuildingMsgViewUI)<InvestGuildPointRef> {
  protected override listens(): EventHandlers {
    return onAny(
      [CmdCode.InvestGuildInfo, CmdCode.InvestGuildPointBc, CmdCode.InvestDonate, CmdCode.ItemBc],
      this.updateUI,
    );
  }

  protected override updateUI(): void {
    const { ui } = this;
    const { pointId, name, minIcon } = this.args;
    const level = InvestProxy.re.getGuildPointVO(pointId)?.level ?? 0;
    const rowOf = (at: number) => InvestRefMgr.it.getGuildPointLevelRef(pointId, at);
    const [now, next] = [rowOf(level), rowOf(level + 1)];
    const isLast = !now?.cost;
    ui.lblName.text = name;
    ui.imgIcon.skin = PathUtil.getInvestIcon(minIcon);
    ui.lblLv.text = `Lv.${level}`;
    ui.lblValue.text = `+${MathUtil.brief(now?.prosperity ?? 0)}`;
    ui.lblMax.visible = isLast;
    ui.boxNext.visible = !isLast && next !== undefined;
    ui.lblNextLv.text = `Lv.${level + 1}`;
    ui.lblNextValue.text = `+${MathUtil.brief(next?.prosperity ?? 0)}`;
    ui.lblTips.text = isLast ? Language.c88 : Language.c87;
    ui.list.array = ItemUtils.design2itemList((isLast ? rowOf(0) : now)?.cost).map((item) =>
      this.gift(item, isLast ? 0 : item.count),
    );
  }

  private gift({ itemRefId }: ItemVO, needed: number): DonatableItem {
    const item = new ItemVO(itemRefId, 1);
    const has = item.getBagCount();
    const given = InvestProxy.re.getGuildPointVO(this.args.pointId)?.getItemCount(itemRefId) ?? 0;
    return {
      item,
      given,
      needed,
      isMany: isDonationSuggested(itemRefId),
      tap: () => (has > 0 ? this.donate(item) : this.showSource(itemRefId)),
    };
  }

  private donate(itemVO: ItemVO): void {
    ViewMgr.it.push('InvestBuildingDonateView', { ref: this.args, itemVO });
  }

  /** Closes this dialog and the list of strongholds. Then opens the panel of the town that produces the item. */
  private showSource(itemRefId: number): void {
    this.destroy();
    ViewMgr.it.popByName('InvestBuildingView');
    AppFacade.it.tell(NotifyName.InvestCityLocationOpen, InvestRefMgr.it.getItemDonateRef(itemRefId)!.cityId);
  }

  /** Refreshes the guild war scores in the list of strongholds behind this dialog. */
  protected override onClose(): void {
    void InvestProxy.re.sendInvestRankInfo();
    if (GuildProxy.re.isMember) void InvestProxy.re.sendInvestGuildRankInfo();
  }
}
