import type { TalentInfoVO } from '#features/partners/talent/TalentInfoVO';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { SuperFactoryDispatchDialogUI } from '#ui/superFactory/SuperFactoryDispatchDialog';
import { SuperFactoryUtil } from '../SuperFactoryUtil';
import type { SuperFactoryDispatchItem } from './item/SuperFactoryDispatchItem';
import { TeamChoice } from './TeamChoice';

export type SaveTeam = (team: readonly number[]) => void;

/** Dialog for choosing the partners who will work in a factory. */
export class SuperFactoryDispatchDialog extends view(
  SuperFactoryDispatchDialogUI,
  eOpenRefId.supper,
  TeamChoice<SuperFactoryDispatchDialogUI, SaveTeam>,
) {
  /** Ids of the partners who already work in a factory. */
  protected _talentRefIds: readonly number[] = [];

  protected override open(args: readonly [team: readonly number[], save: SaveTeam]): void {
    this._talentRefIds = SuperFactoryUtil.getDispatchTalentRefId();
    super.open(args);
  }

  protected isBusy = ({ talentRefId }: TalentInfoVO): boolean => this._talentRefIds.includes(talentRefId);

  /** Partners to choose from: first those who are free, then those who already work in a factory. */
  protected override talentSort(): TalentInfoVO[] {
    return SuperFactoryUtil.skilledTalents().sort((a, b) => Number(this.isBusy(a)) - Number(this.isBusy(b)));
  }

  protected override bestTalents(): readonly TalentInfoVO[] {
    return SuperFactoryUtil.freeWorkers();
  }

  protected override listTalentRenderHandler(cell: SuperFactoryDispatchItem, index: number): void {
    cell.dispatchTalentRefId = this._dispatchTalentRefId;
    cell.setData(this.ui.listTalent.getItem(index).talentRefId, this._talentRefIds);
  }

  protected override refuses(talent: TalentInfoVO): boolean {
    const isBusy = this.isBusy(talent);
    if (isBusy) gameHooks.showTips(Language.w265);
    return isBusy;
  }

  protected override _onSave(): void {
    this._selectHandler(this._dispatchTalentRefId);
    this.destroy();
  }
}
