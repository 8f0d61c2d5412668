import { colour } from '#assets/art/tokens';
import { Language } from '#framework/Language';
import { BuildingNewStarSchemePrePlayerItemUI } from '#ui/buildingNewStar/item/BuildingNewStarSchemePrePlayerItem';
import { showPartnerHead } from '../showPartnerHead';

interface BackstagePartner {
  readonly refId: number;
  readonly star: number;
  /** Percentage that the partner adds to the audition score. */
  readonly addition: number;
}

/** Slot for a partner who helps another player backstage. `dataSource` is null for an empty slot. */
export class BuildingNewStarSchemePrePlayerItem extends BuildingNewStarSchemePrePlayerItemUI {
  set dataSource(helper: BackstagePartner | null) {
    showPartnerHead(this, helper?.refId ?? 0);
    this.viewStar.visible = helper !== null;
    this.viewStar.setData(helper?.star ?? 0);
    this.lblAdd.text = helper ? `+${helper.addition}%` : Language.p391;
    this.lblAdd.color = helper ? colour.good : colour.hint;
  }
}
