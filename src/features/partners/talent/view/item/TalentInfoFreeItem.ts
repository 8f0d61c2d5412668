import { BeVoF4Type } from '#framework/enums/views';
import { TalentInfoFreeItemUI } from '#ui/talent/item/TalentInfoFreeItem';
import type { TalentInfoVO } from '../../TalentInfoVO';
import { TalentUtil } from '../../TalentUtil';
import { trainingProgress } from '../trainingProgress';

/** Card of a partner outside the battle line-up, with a button to add the partner to the line-up. */
export class TalentInfoFreeItem extends TalentInfoFreeItemUI {
  private talent!: TalentInfoVO;

  get dataSource(): TalentInfoVO {
    return this.talent;
  }
  set dataSource(talent: TalentInfoVO) {
    this.talent = talent;
    this.$f4 = BeVoF4Type.TALENT + talent.talentRefId;
    this.viewBase.show(TalentUtil.cardOf(talent));
  }

  /**
   * Whether the card shrinks while the player presses it. False while the card shows the training progress, because
   * taps have no effect then.
   */
  override get givesWay(): boolean {
    return super.givesWay && !this.viewTraining.visible;
  }

  showTraining(on: boolean): void {
    this.viewTraining.visible = on;
    if (on) this.viewTraining.show(trainingProgress(this.talent));
  }

  showBattleBtn(on: boolean): void {
    this.btnBattle.visible = on;
  }
}
