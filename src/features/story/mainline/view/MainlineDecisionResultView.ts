import { GlobalData } from '#data/player/GlobalData';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { showCentred } from '#kit/list/fitList';
import { CmdOptEnum } from '#protocol/net';
import { MainlineDecisionResultViewUI } from '#ui/mainline/MainlineDecisionResultView';
import { MainlineProxy } from '../MainlineProxy';
import { StageEventRefMgr } from '../MainlineRefs';
import { MainlineCountdownView } from './MainlineCountdownView';

const A_ROW = 3;

/** Result of a decision: its text and the items that the player received. */
export class MainlineDecisionResultView extends view(
  MainlineDecisionResultViewUI,
  eOpenRefId.main,
  MainlineCountdownView,
)<readonly [eventId: number, option: CmdOptEnum, outcomes: readonly number[], closed: () => void]> {
  protected override updateUI(): void {
    const { lbHead, lbLines, listItem } = this.ui;
    const [eventId, option, outcomes, closed] = this.args;
    const row = StageEventRefMgr.it.getStageEventRefById(eventId)!;
    const [head = '', ...lines] = (option === CmdOptEnum.A ? row.optAResultText : row.optBResultText).split(';');
    this.closed = closed;
    lbHead.text = head;
    lbLines.text = outcomes.map((index) => lines[index]?.trim() ?? '').join('\n');
    showCentred(listItem, MainlineProxy.re.outcomeOf(option, outcomes, eventId), A_ROW);
    if (GlobalData.player.autoForward) this.setCloseTime();
  }
}
