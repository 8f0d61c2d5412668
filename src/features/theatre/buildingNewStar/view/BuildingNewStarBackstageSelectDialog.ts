/*
 * Edits the chosen partners directly in the week's object, so the counter and the bonus follow
 * each tap before anything goes to the server. Opening keeps a copy of the choice and sorts the
 * candidates. Taps then change the live list and redraw, and saving sends it together with the
 * current clothes. Closing without a successful save puts the copy back.
 */
import type { TalentInfoVO } from '#features/partners/talent/TalentInfoVO';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { confirmAction } from '#kit/view/ask';
import { closeAt } from '#kit/view/closeAt';
import { submit } from '#kit/view/tap';
import { BuildingNewStarBackstageSelectDialogUI } from '#ui/buildingNewStar/BuildingNewStarBackstageSelectDialog';
import { BuildingStarNewProxy } from '../BuildingStarNewProxy';
import { BuildingStarNewConfigRefMgr, BuildingStarNewPartnerEffectRefMgr } from '../BuildingStarNewRefs';
import type { BackstageCandidate } from './item/BuildingNewStarPlayerItem';
import { showWantedTraits } from './showWantedLineUp';
import { newStarSchedule } from './weekDays';

/** Lets the player choose the backstage partners, who add a bonus to the outfit's audition score. */
export class BuildingNewStarBackstageSelectDialog extends view(
  BuildingNewStarBackstageSelectDialogUI,
  eOpenRefId.BuildingStar,
) {
  /**
   * Choice at the time of opening. It decides the sort order and is what onClose restores.
   */
  private previousPartners: readonly number[] = [];
  /** The player's partners. Sorted only once, so that they don't move when the player taps them. */
  private candidates: readonly Omit<BackstageCandidate, 'isChosen'>[] = [];
  /**
   * Becomes true only after the server has answered the save. Until then, closing counts as
   * cancelling.
   */
  private isSaved = false;

  private get week() {
    return BuildingStarNewProxy.re.getBuildingNewStarMainVO;
  }
  /**
   * Falls back to 0 if the config row is missing, and toggle then refuses every new partner.
   */
  private get maxPartners(): number {
    return BuildingStarNewConfigRefMgr.it.getBuildingStarNewConfigRefDicttRefById(1)?.partner ?? 0;
  }

  protected override onInitUI(): void {
    const { btnPreserve, listNature, listTalent } = this.ui;
    closeAt(this, newStarSchedule().audition.end);
    // The spread makes a copy because toggle edits the array from the getter in place. Without it,
    // there would be nothing to restore.
    this.previousPartners = [...this.week.getSelectBehindTalents()];
    showWantedTraits(listNature);
    // The map creates a new array, so the sort leaves the proxy's own list in its order.
    this.candidates = TalentProxy.re.talentInfoVOs
      .map((talent) => ({ talent, addition: this.additionOf(talent) }))
      .sort((a, b) => this.compare(a, b));
    listTalent.tapHandler = ({ talent }: BackstageCandidate) => this.toggle(talent.talentRefId);
    btnPreserve.clickHandler = () => void this.save();
  }

  protected override updateUI(): void {
    const chosen = this.week.getSelectBehindTalents();
    this.ui.listTalent.array = this.candidates.map((candidate) => ({
      ...candidate,
      isChosen: chosen.includes(candidate.talent.talentRefId),
    }));
    this.ui.labAddition.text = `${this.week.getTalentInfoTotal()}%`;
    this.ui.labBattleNum.text = `${chosen.length}/${this.maxPartners}`;
  }

  /**
   * Score bonus of a partner in percent. Depends on the partner's current quality, which upgrades can raise above the
   * quality in the design tables.
   */
  private additionOf({ order, ref, star }: TalentInfoVO): number {
    return BuildingStarNewPartnerEffectRefMgr.it.getAddition(this.week.labelMateNum(ref.partnerLabel), star, order);
  }

  /** Sort order: partners who are already in the line-up come first, then those with the highest score bonus. */
  private compare(a: Omit<BackstageCandidate, 'isChosen'>, b: Omit<BackstageCandidate, 'isChosen'>): number {
    // Uses the choice from opening, not the live one. If only b was chosen, the difference is 1 -
    // 0 = 1, which puts b first.
    const isThere = ({ talent }: typeof a): number => Number(this.previousPartners.includes(talent.talentRefId));
    // Each later criterion counts only when the earlier ones give 0. The ascending id at the end
    // settles the remaining ties.
    return (
      isThere(b) - isThere(a) ||
      b.addition - a.addition ||
      b.talent.ref.order - a.talent.ref.order ||
      a.talent.talentRefId - b.talent.talentRefId
    );
  }

  private toggle(id: number): void {
    const chosen = this.week.getSelectBehindTalents();
    const at = chosen.indexOf(id);
    // The limit applies only to adding. With 3 of 3 chosen, a tap on a chosen partner still
    // removes it.
    if (at < 0 && chosen.length >= this.maxPartners) {
      gameHooks.showTips(Language.x163);
      return;
    }
    if (at >= 0) chosen.splice(at, 1);
    else chosen.push(id);
    this.updateUI();
  }

  private async save(): Promise<void> {
    const { week } = this;
    const { re } = BuildingStarNewProxy;
    const chosen = week.getSelectBehindTalents();
    // An incomplete or even empty choice can be saved, but only after the player confirms.
    // Declining keeps the dialog open with the choice as it is.
    if (chosen.length < this.maxPartners && !(await confirmAction(Language.x164))) return;
    const answer = await submit(this.ui.btnPreserve, () =>
      re.sendBuildingStarNewLineUpSave(week.getSelectClothingRefIds(), chosen, week.rankReward),
    );
    if (!answer) return;
    // Must be set before the dialog is destroyed, because onClose would otherwise restore the old
    // choice over the saved one.
    this.isSaved = true;
    gameHooks.showTips(Language.p326);
    this.destroy();
  }

  protected override onClose(): void {
    if (!this.isSaved) this.week.setSelectBehindTalents(this.previousPartners);
    // Sent after the choice is settled, so that BuildingNewStarSchemeDialog redraws with the final
    // partners.
    AppFacade.it.tell(NotifyName.BUILDING_NEW_STAR_AUDITION_PRESERVE);
  }
}
