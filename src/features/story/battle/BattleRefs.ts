import { refs } from '#data/ref/refs';
import { TalentRefMgr } from '#features/partners/talent/TalentRefs';
import { singleton } from '#framework/singleton';
import { pickRandom } from '#framework/util/pickRandom';
import { fightWordRef } from './tables';

export class FightWordRefMgr extends refs(fightWordRef, { all: 'getRefs' }) {
  static override get it(): FightWordRefMgr {
    return singleton(this);
  }

  private lastWord = '';

  /**
   * Returns a random battle phrase that suits the partner's country and quality. Doesn't repeat the previous phrase.
   * Empty if no phrase fits.
   */
  getFightWord(talent: number): string {
    const row = TalentRefMgr.it.getTalentRefById(talent);
    const words = this.getRefs().filter(
      ({ word, country, order }) =>
        word !== this.lastWord && row && country.includes(row.country) && order.includes(row.order),
    );
    this.lastWord = pickRandom(words)?.word ?? '';
    return this.lastWord;
  }
}
