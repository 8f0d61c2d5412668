import { BeVoF4Type } from '#framework/enums/views';
import { Language } from '#framework/Language';
import { TalentInfoOnBattleItemUI } from '#ui/talent/item/TalentInfoOnBattleItem';
import type { TalentInfoVO } from '../../TalentInfoVO';
import { TalentUtil } from '../../TalentUtil';
import { trainingProgress } from '../trainingProgress';

/** Line-up position: a partner, a free position, or the next locked one. */
export class TalentInfoOnBattleItem extends TalentInfoOnBattleItemUI {
  private talent!: TalentInfoVO;

  get dataSource(): TalentInfoVO {
    return this.talent;
  }
  set dataSource(talent: TalentInfoVO) {
    this.talent = talent;
    const { talentRefId, unlockString } = talent;
    const isTaken = talentRefId > 0;
    this.$f4 = BeVoF4Type.TALENT + talentRefId;
    this.viewBase.visible = isTaken;
    this.boxClose.visible = isTaken;
    this.boxPlace.visible = !isTaken;
    this.imgPlace.skin = `ui/kit/${talentRefId === 0 ? 'add' : 'lock'}.png`;
    this.lbUnlock.text = talentRefId === 0 ? Language.emptyPlace : unlockString;
    if (isTaken) this.viewBase.show(TalentUtil.cardOf(talent));
  }

  /** Doesn't shrink under a press while the card shows the training: a tap has no effect then. */
  override get givesWay(): boolean {
    return super.givesWay && !this.viewTraining.visible;
  }

  showTraining(on: boolean): void {
    this.viewTraining.visible = on && this.viewBase.visible;
    if (this.viewTraining.visible) this.viewTraining.show(trainingProgress(this.talent));
  }
}
