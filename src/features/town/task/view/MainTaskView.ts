import { GlobalData } from '#data/player/GlobalData';
import { clock } from '#engine/Clock';
import { AppFacade } from '#framework/facade/AppFacade';
import { onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { retryRequest } from '#framework/net/retryRequest';
import { UIHelper } from '#kit/UIHelper';
import { CmdCode } from '#protocol/codes';
import { MainTaskViewUI } from '#ui/task/MainTaskView';
import { MainTaskTipMgr } from '../MainTaskTipMgr';
import { nextGoal } from '../nextGoal';
import { TaskProxy } from '../TaskProxy';

const TAP_MS = 500;
const { TaskInfoVobc, TaskMainSweep, TaskInfoList, DollarRewardInfoBc, DollarRewardTake } = CmdCode;
const NEWS = [TaskInfoVobc, TaskMainSweep, TaskInfoList, DollarRewardInfoBc, DollarRewardTake] as const;

/** Task bar in the main city. Shows the current task or money target, and opens the related dialog on a tap. */
export class MainTaskView extends MainTaskViewUI {
  private lastTapTime = Number.NEGATIVE_INFINITY;

  constructor() {
    super();
    this.visible = false;
    MainTaskTipMgr.it.init();
    AppFacade.it.listen(this, onAny(NEWS, this.refresh));
    this.on('click', this, this.onTap);
    if (GlobalData.player.sweepTaskFlag) this.offerSweep();
    this.refresh();
  }

  private offerSweep(): void {
    // If the server refuses the player's answer (claim all completed main tasks or not), send it once more.
    const send = async (sweep: boolean) => this.destroyed || TaskProxy.re.requestTaskMainSweep(sweep);
    const answer = (sweep: boolean) => () => void retryRequest(() => send(sweep), 2);
    UIHelper.showConfirmView(`${Language.p790}？`, answer(true), answer(false));
  }

  private refresh(): void {
    const goal = nextGoal();
    this.visible = goal !== null;
    if (!goal) return;
    this.lbHeading.text = goal.heading;
    this.lbDesc.text = goal.text;
    this.lbProgress.text = `(${goal.progress})`;
    this.lbProgress.color = goal.isReady ? '#22a74a' : '#f61f1f';
    this.boxEffectTop.visible = goal.isReady;
  }

  private onTap(): void {
    if (clock.now - this.lastTapTime < TAP_MS) return;
    this.lastTapTime = clock.now;
    nextGoal()?.open(this);
  }
}
