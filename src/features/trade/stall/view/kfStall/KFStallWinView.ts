import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { celebrate } from '#kit/reward/celebrate';
import { KFStallWinViewUI } from '#ui/stall/kfStall/KFStallWinView';
import { KFStallProxy } from '../../KFStallProxy';

/** One of the fights on the night market was won. After the last one the place may be hers. */
export class KFStallWinView extends view(KFStallWinViewUI) {
  protected override updateUI(): void {
    const { ui } = this;
    const battle = KFStallProxy.re.curBattleInfo;
    if (!battle?.current) {
      this.destroy();
      return;
    }
    const { current, isLastResult, occupy, income } = battle;
    ui.mine.show(current.mine);
    ui.theirs.show(current.theirs);
    ui.lblNext.visible = !isLastResult;
    ui.boxSuc.visible = isLastResult && occupy;
    ui.lblValue.text = `${income}/${Language.p150}`;
    ui.btnOK.clickHandler = () => this.destroy();
    celebrate(ui, 'great', 'zhandoushengli');
  }
}
