import { refs } from '#data/ref/refs';
import { TalentRefMgr } from '#features/partners/talent/TalentRefs';
import { single } from '#framework/single';
import { oneOf } from '#framework/util/oneOf';
import { fightWordRef } from './tables';

export class FightWordRefMgr extends refs(fightWordRef, { all: 'getRefs' }) {
  static override get it(): FightWordRefMgr {
    return single(this);
  }

  /** Something that suits where she comes from and who she is; nothing for those without words. */
  getFightWord(talent: number): string {
    const row = TalentRefMgr.it.getTalentRefById(talent);
    const words = this.getRefs().filter(
      ({ country, order }) => row && country.includes(row.country) && order.includes(row.order),
    );
    return oneOf(words)?.word ?? '';
  }
}
