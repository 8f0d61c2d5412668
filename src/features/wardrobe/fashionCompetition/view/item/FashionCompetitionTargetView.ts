import { pushView } from '#kit/view/tap';
import { FashionCompetitionTargetViewUI } from '#ui/fashionCompetition/item/FashionCompetitionTargetView';
import { FashionCompetitionRoundRefMgr } from '../../FashionCompetitionRefs';

/** Banner that shows the theme of a fashion competition round. A tap lists the recommended clothes. */
export class FashionCompetitionTargetView extends FashionCompetitionTargetViewUI {
  setData(round: number): void {
    const row = FashionCompetitionRoundRefMgr.it.getFashionCompetitionRoundRefRefById(round);
    if (!row || row.open <= 0) return;
    this.lbTitle.text = row.title;
    this.clickHandler = () => pushView(this, 'FashionCompetitionRecommendDialog', [row.recommend]);
  }
}
