import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { celebrate } from '#kit/reward/celebrate';
import { UIHelper } from '#kit/UIHelper';
import { KFStallWinViewUI } from '#ui/stall/kfStall/KFStallWinView';
import { nameWithServerTag } from '../../KFStallMgr';
import { KFStallProxy } from '../../KFStallProxy';

/** Result of a won fight for a stall on the night market. Attacks on guilds' stalls can take several fights. */
export class KFStallWinView extends view(KFStallWinViewUI) {
  protected override updateUI(): void {
    const { ui } = this;
    const battle = KFStallProxy.re.curBattleInfo;
    if (!battle?.current) {
      this.destroy();
      return;
    }
    const { current, isLastResult, occupy, income, rival } = battle;
    ui.mine.show(current.mine);
    ui.theirs.show(current.theirs);
    ui.lblNext.visible = !isLastResult;
    ui.boxSuc.visible = isLastResult && occupy;
    ui.lblValue.text = `${income}/${Language.p150}`;
    if (isLastResult && rival) UIHelper.showTips(`${Language.c123}${nameWithServerTag(rival)}`);
    ui.btnOK.clickHandler = () => this.destroy();
    celebrate(ui, 'great', 'zhandoushengli');
  }
}
