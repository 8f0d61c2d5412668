import type { IndustryInfoVO } from '#features/business/building/IndustryInfoVO';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { TalentUtil } from '#features/partners/talent/TalentUtil';
import { BuildingMarketOrderItemUI } from '#ui/marketing/item/BuildingMarketOrderItem';

/** Portrait of a shop's partner that rises over the shop during the fireworks. */
export class BuildingMarketOrderItem extends BuildingMarketOrderItemUI {
  /** Shows the shop's partner at `index`, or the last partner if the shop has fewer. */
  updateView({ talentInfo }: IndustryInfoVO, index: number): void {
    const partners = talentInfo.flatMap(({ refId }) => TalentProxy.re.getTalentInfoVO(refId) ?? []);
    const partner = partners[Math.min(index, partners.length - 1)];
    this.visible = partner !== undefined;
    if (partner) this.place.dataSource = TalentUtil.cardOf(partner);
  }
}
