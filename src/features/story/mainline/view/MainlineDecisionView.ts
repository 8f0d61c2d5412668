import { GlobalData } from '#data/player/GlobalData';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { CmdOptEnum } from '#protocol/net';
import { MainlineDecisionViewUI } from '#ui/mainline/MainlineDecisionView';
import { StageEventRefMgr } from '../MainlineRefs';
import { MainlineCountdownView } from './MainlineCountdownView';

const CHOICE_SECONDS = 3;

/** Asks the player to choose one of two options of a story event. */
export class MainlineDecisionView extends view(MainlineDecisionViewUI, eOpenRefId.main, MainlineCountdownView)<
  readonly [eventId: number, handler: (option: CmdOptEnum | 0) => void]
> {
  private option: CmdOptEnum | 0 = 0;

  protected override onInitUI(): void {
    super.onInitUI();
    const { itemA, itemB, lbTime } = this.ui;
    this.timeText = lbTime;
    itemA.on('click', this, () => this.choose(CmdOptEnum.A));
    itemB.on('click', this, () => this.choose(CmdOptEnum.B));
    this.closed = () => this.args[1](this.option);
  }

  protected override updateUI(): void {
    const { lbWords, itemA, itemB } = this.ui;
    const row = StageEventRefMgr.it.getStageEventRefById(this.args[0])!;
    lbWords.text = row.title;
    itemA.setData(0, row.optAText, row.optAResult);
    itemB.setData(1, row.optBText, row.optBResult);
    if (GlobalData.player.autoForward) this.setCloseTime(CHOICE_SECONDS);
  }

  private choose(option: CmdOptEnum): void {
    this.stopCloseTime();
    this.option = option;
    this.destroy();
  }

  protected override onTimeUp(): void {
    this.choose(CmdOptEnum.A);
  }
}
