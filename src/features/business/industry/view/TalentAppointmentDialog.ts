/*
 * Lets the player fill the positions of one shop from a sorted and filtered list of partners.
 * `updateUI` does the main work: it reads the shop from the proxy, then sets the positions, the
 * partner list and the total income. It runs again after a change of the filter and after an
 * assignment command, so the rows only send requests and don't update the dialog themselves. The
 * shop id in `args` is used for every profit, whichever shop the filter shows.
 */
import type { Node } from '#engine/Node';
import { BuildingProxy } from '#features/business/building/BuildingProxy';
import { type BuildingRef, BuildingRefMgr } from '#features/business/building/BuildingRefs';
import type { PositionVO } from '#features/business/building/IndustryInfoVO';
import { bindPartnerPosition } from '#features/business/building/view/bindPartnerPosition';
import { formatIncome } from '#features/business/building/view/parts';
import { FightUtil } from '#features/partners/fight/FightUtil';
import type { TalentInfoVO } from '#features/partners/talent/TalentInfoVO';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import type { ItemTalentBox } from '#features/partners/talent/view/item/ItemTalentBox';
import { eBUILDING_TUPE, eEVENT_ITEM_TALENT_TYPE } from '#framework/enums/buildings';
import { EFnId } from '#framework/enums/EFnId';
import { CGuideUid } from '#framework/enums/guide';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { TalentAppointmentDialogUI } from '#ui/industry/TalentAppointmentDialog';
import type { TalentAppointmentItem } from './item/TalentAppointmentItem';

/** Assigns partners to a shop. The list begins with the partners who would earn the most there. */
export class TalentAppointmentDialog extends view(TalentAppointmentDialogUI, EFnId.industry)<
  readonly [building: number, index?: number, position?: PositionVO]
> {
  protected override listens(): EventHandlers {
    return onAny([CmdCode.IndustryTalentOpera], this.updateUI);
  }

  protected override onInitUI(): void {
    const { listCharacter, listTalent, listBuildingType, btnDefine } = this.ui;
    listCharacter.renderHandler = (box: ItemTalentBox, index: number) => {
      // `index` is the place in `talentInfo`, since `updateUI` gives that array to the list
      // unfiltered. Leaving out empty places would bind the boxes to the wrong positions.
      bindPartnerPosition(box, this.args[0], index);
      box.setData(listCharacter.getItem(index), eEVENT_ITEM_TALENT_TYPE.talent);
      box.showRedPoint(false);
      box.showClose(true);
    };
    listTalent.renderHandler = (cell: TalentAppointmentItem, index: number) =>
      cell.setData(listTalent.getItem(index), this.args[0]);
    const shops = BuildingRefMgr.it.getAllRefs().filter(({ type }) => type === eBUILDING_TUPE.shop);
    // The leading null means no filter. As index 0 is selected below, the dialog opens with all
    // partners.
    listBuildingType.array = [null, ...shops];
    listBuildingType.selectEnable = true;
    listBuildingType.selectedIndex = 0;
    listBuildingType.selectHandler = () => this.updateUI();
    btnDefine.clickHandler = () => this.destroy();
    this.isGuideReady = true;
  }

  override collectGuideNode(): void {
    // Passed as a function, so the cell is looked up when the guide asks for it and not while the
    // list may still be empty.
    this.setGuideUI(CGuideUid.uid46, () => this.ui.listTalent.getCell(0));
    this.setGuideUI(CGuideUid.uid47, this.ui.btnDefine);
  }

  protected override updateUI(): void {
    const { lblTopTitle, listCharacter, listTalent, lblAddition } = this.ui;
    const [building] = this.args;
    const { talentInfo, buildBaseInfoVO } = BuildingProxy.re.getIndustryInfoVO(building)!;
    const worth = (id: number): number => FightUtil.getTalentDollarProfit(building, id);
    // A `refId` of 0 or less means that nobody sits there, so such places must not reach `worth`.
    const seated = talentInfo.filter(({ refId }) => refId > 0);
    lblTopTitle.text = Language.p285 + buildBaseInfoVO.ref!.name;
    listCharacter.array = talentInfo;
    // `sort` works in place, but on the new array from `filter`, so the order inside `TalentProxy`
    // stays untouched.
    listTalent.array = this.suitablePartners().sort((a, b) => worth(b.talentRefId) - worth(a.talentRefId));
    // Two seated partners worth 300 and 200 give 500; an empty shop gives 0 through the start
    // value.
    lblAddition.text = formatIncome(seated.reduce((sum, { refId }) => sum + worth(refId), 0));
  }

  /** Partners who suit the shop that is selected in the filter. Partners with `recommendBuild` = 0 suit every shop. */
  private suitablePartners(): TalentInfoVO[] {
    const chosen: BuildingRef | null = this.ui.listBuildingType.selectedItem;
    TalentProxy.re.isBuilding();
    return TalentProxy.re.talentInfoVOs.filter(
      ({ ref: { recommendBuild } }) => !chosen || recommendBuild === 0 || recommendBuild === chosen.refId,
    );
  }

  /**
   * Finds the row by partner id in the list as currently sorted and filtered. A partner who isn't
   * listed gives -1, which `Math.max` raises to 0, so the first cell is returned instead.
   */
  getGuideListCharacterItemByRefId(partner: number): Node | null {
    const { listTalent } = this.ui;
    const at = listTalent.array.findIndex(({ talentRefId }) => talentRefId === partner);
    return listTalent.getCell(Math.max(at, 0));
  }
}
