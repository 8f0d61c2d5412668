import { pushView } from '#kit/view/tap';
import { FashionCompetitionTargetViewUI } from '#ui/fashionCompetition/item/FashionCompetitionTargetView';
import { FashionCompetitionRoundRefMgr } from '../../FashionCompetitionRefs';

/** The theme of a round, over the dressing room. A tap tells what suits it. */
export class FashionCompetitionTargetView extends FashionCompetitionTargetViewUI {
  setData(round: number): void {
    const row = FashionCompetitionRoundRefMgr.it.getFashionCompetitionRoundRefRefById(round);
    if (!row || row.open <= 0) return;
    this.lbTitle.text = row.title;
    this.clickHandler = () => pushView(this, 'FashionCompetitionRecommendDialog', [row.recommend]);
  }
}
