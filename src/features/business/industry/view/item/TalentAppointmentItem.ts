/*
 * Shows a partner's card and profit for one shop, and turns a tap into a request to seat or
 * dismiss that partner. `setData` stores the partner and the shop, which `elsewhere`, `tap` and
 * `send` rely on, so it must run before any of them. The row doesn't change itself after a
 * request: new data arrives through another `setData`.
 */
import { BuildingProxy } from '#features/business/building/BuildingProxy';
import { BuildingRefMgr } from '#features/business/building/BuildingRefs';
import { formatIncome } from '#features/business/building/view/parts';
import { FightUtil } from '#features/partners/fight/FightUtil';
import type { TalentInfoVO } from '#features/partners/talent/TalentInfoVO';
import { TalentUtil } from '#features/partners/talent/TalentUtil';
import { eUP_AND_DOWN } from '#framework/enums/buildings';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { UIHelper } from '#kit/UIHelper';
import { submit } from '#kit/view/tap';
import { TalentAppointmentItemUI } from '#ui/industry/item/TalentAppointmentItem';

/** Partner who could work in a shop, with the added income. A tap assigns or dismisses the partner. */
export class TalentAppointmentItem extends TalentAppointmentItemUI {
  private talent: TalentInfoVO | null = null;
  private building = 0;

  constructor() {
    super();
    this.on('click', this, this.tap);
  }

  /** Name of the other shop or place where the partner works; empty if there is none. */
  private get elsewhere(): string {
    const { buildingRefId, oldCityIndex } = this.talent!;
    // Checked first, so a city post takes precedence over a shop.
    if (oldCityIndex > 0) return Language.y49;
    return buildingRefId > 0 && buildingRefId !== this.building
      ? (BuildingRefMgr.it.getBuildingRefById(buildingRefId)?.name ?? '')
      : '';
  }

  setData(talent: TalentInfoVO, building: number): void {
    this.talent = talent;
    this.building = building;
    // The getter reads `talent` and `building`, so both have to be stored before this line.
    const { elsewhere } = this;
    const isHere = talent.buildingRefId === building;
    const suits = BuildingRefMgr.it.getBuildingRefById(talent.ref.recommendBuild);
    this.viewBase.show(TalentUtil.cardOf(talent));
    this.viewBase.selected = isHere;
    this.boxBuilding.visible = elsewhere !== '';
    this.labIndustrialName.text = elsewhere + Language.p266;
    this.imgBuilding.skin = suits ? PathUtil.getBuildingIcon(suits.imgBuilding) : '';
    this.btnLeaveOffice.visible = isHere;
    this.lblAddition.text = `+${formatIncome(FightUtil.getTalentDollarProfit(building, talent.talentRefId))}`;
  }

  private tap(): void {
    const { talent, building, elsewhere } = this;
    const shop = BuildingProxy.re.getIndustryInfoVO(building);
    if (!talent) return;
    const { talentRefId: refId } = talent;
    // -1 stands for a partner without a place here. Index 0 is a valid place, which is why the
    // test below is `>= 0`.
    const own = shop?.getTalentIndexInfo(refId) ?? -1;
    // The first place that is unlocked and empty. Locked places are skipped even though nobody
    // sits there.
    const free = shop?.talentInfo.find((place) => place.unlock && place.refId <= 0);
    // `free!` holds because both calls of `sit` come after the branch for `!free`.
    const sit = (): void => this.send(free!.index, refId, eUP_AND_DOWN.up);
    // Dismissal comes first, so it also works when the shop has no free place. A partner who works
    // elsewhere is moved only after the player confirms.
    if (own >= 0) this.send(own, refId, eUP_AND_DOWN.down);
    else if (!free) gameHooks.showTips(Language.p267);
    else if (elsewhere) UIHelper.showConfirmView(`${StringUtil.format(Language.p268, elsewhere)}？`, sit);
    else sit();
  }

  private send(index: number, refId: number, way: eUP_AND_DOWN): void {
    void submit(this, () => BuildingProxy.re.sendIndustryTalentOpera(this.building, { index, refId }, way));
  }
}
