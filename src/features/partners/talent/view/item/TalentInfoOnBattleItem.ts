import { BeVoF4Type } from '#framework/enums/views';
import { Language } from '#framework/Language';
import { TalentInfoOnBattleItemUI } from '#ui/talent/item/TalentInfoOnBattleItem';
import type { TalentInfoVO } from '../../TalentInfoVO';
import { TalentUtil } from '../../TalentUtil';
import { trainedOf } from '../trainedOf';

/** A place of the line-up: somebody, a free seat, or the next that opens. */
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

  /** While it shows her training, it is only to be read. */
  override get givesWay(): boolean {
    return super.givesWay && !this.viewTraining.visible;
  }

  showTraining(on: boolean): void {
    this.viewTraining.visible = on && this.viewBase.visible;
    if (this.viewTraining.visible) this.viewTraining.show(trainedOf(this.talent));
  }
}
