import { BeVoF4Type } from '#framework/enums/views';
import { Language } from '#framework/Language';
import { TalentInfoOnBattleItemUI } from '#ui/talent/item/TalentInfoOnBattleItem';
import type { TalentInfoVO } from '../../TalentInfoVO';
import { TalentUtil } from '../../TalentUtil';
import { trainingProgress } from '../trainingProgress';

/** Card for a position in the battle line-up. Shows a partner, or that the position is vacant or locked. */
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

  /**
   * Whether the card shrinks while the player presses it. False while the card shows the training progress, because
   * taps have no effect then.
   */
  override get givesWay(): boolean {
    return super.givesWay && !this.viewTraining.visible;
  }

  showTraining(on: boolean): void {
    this.viewTraining.visible = on && this.viewBase.visible;
    if (this.viewTraining.visible) this.viewTraining.show(trainingProgress(this.talent));
  }
}
