import type { IndustryInfoVO } from '#features/business/building/IndustryInfoVO';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { TalentUtil } from '#features/partners/talent/TalentUtil';
import { BuildingMarketOrderItemUI } from '#ui/marketing/item/BuildingMarketOrderItem';

/** A partner of a shop, who rises over it to greet the crowd. */
export class BuildingMarketOrderItem extends BuildingMarketOrderItemUI {
  /** One after the other; then the last one again. */
  updateView({ talentInfo }: IndustryInfoVO, index: number): void {
    const partners = talentInfo.flatMap(({ refId }) => TalentProxy.re.getTalentInfoVO(refId) ?? []);
    const partner = partners[Math.min(index, partners.length - 1)];
    this.visible = partner !== undefined;
    if (partner) this.place.dataSource = TalentUtil.cardOf(partner);
  }
}
