import { ItemVO } from '#data/item/ItemVO';
import { flowerEffect } from '#features/business/building/FlowerRules';
import { IndustryProxy } from '#features/business/building/IndustryProxy';
import { IndustryRefMgr } from '#features/business/building/IndustryRefs';
import { EventCenter } from '#framework/facade/EventCenter';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { IndustryGiveFlowerUI } from '#ui/industry/IndustryGiveFlower';

/** Lists the flowers that the player has received, and their effect on a shop's income. */
export class IndustryGiveFlower extends view(IndustryGiveFlowerUI)<readonly [building: number]> {
  protected override listens(): EventHandlers {
    const { BuildingFlowerSend, BuildingFlowerSendBc, HourRefreshBc } = CmdCode;
    return onAny(
      [BuildingFlowerSend, BuildingFlowerSendBc, HourRefreshBc, NotifyName.IndustryFlowerEnd],
      this.updateUI,
    );
  }

  protected override updateUI(): void {
    const { ui } = this;
    const [building] = this.args;
    const [flower] = IndustryRefMgr.it.getFlowerRefs();
    const single = flowerEffect(flower);
    const room = IndustryRefMgr.it.getFlowerConfigRef(building)?.recLimit ?? 0;
    ui.lblEffect.text = percent(IndustryProxy.re.getIndustryEffect(building));
    ui.lblKind.text = StringUtil.format(Language.eachFlower, new ItemVO(flower?.itemRefId ?? 0).itemName);
    ui.lblSingle.text = percent(single);
    ui.lblTotal.text = percent(single * room);
    ui.list.array = IndustryProxy.re.getFlowerInfoVO().getRecords();
  }

  protected override onClose(): void {
    IndustryProxy.re.removeNewGivePlayerId();
    EventCenter.eventAll(NotifyName.IndustryFlowerViewClose);
  }
}

/** Formats ten-thousandths as "+12.5%". */
const percent = (effect: number): string => `+${effect / 100}%`;
