import { GlobalData } from '#data/player/GlobalData';
import { clock } from '#engine/Clock';
import { EventCenter } from '#framework/facade/EventCenter';
import { Language } from '#framework/Language';
import { ViewMgr } from '#framework/view/ViewMgr';
import { UIHelper } from '#kit/UIHelper';
import { BeMgr } from '#platform/behaviour/BeMgr';
import { BeTransVO } from '#platform/behaviour/BeTransVO';
import { CmdCode } from '#protocol/codes';
import { TaskState } from '#protocol/net';
import { MainTaskViewUI } from '#ui/task/MainTaskView';
import { MainTaskTipMgr } from '../MainTaskTipMgr';
import { TaskProxy } from '../TaskProxy';
import { MainTaskDialogView } from './MainTaskDialogView';
import { progressText } from './progressText';

const TAP_MS = 500;

/** The main city's bar with the task that is due. */
export class MainTaskView extends MainTaskViewUI {
  override $varName = 'MainTaskView';
  private tapTime = Number.NEGATIVE_INFINITY;

  constructor() {
    super();
    this.visible = false;
    MainTaskTipMgr.it.init();
    for (const code of [CmdCode.TaskInfoVobc, CmdCode.TaskMainSweep])
      EventCenter.ED.on(String(code), this, this.refresh);
    this.on('click', this, this.onTap);
    if (GlobalData.player.sweepTaskFlag) this.offerSweep();
    this.refresh();
  }

  private offerSweep(): void {
    const answer = (sweep: boolean) => () => void TaskProxy.re.requestTaskMainSweep(sweep);
    UIHelper.showConfirmView(`${Language.p790}？`, answer(true), answer(false));
  }

  private refresh(): void {
    const task = TaskProxy.re.getMainTask();
    this.visible = task !== null;
    if (!task) return;
    const { info, row } = task;
    // "A heading.the task itself"
    const [heading = '', text = heading] = row.desc.split('.');
    this.lbDesc.text = text;
    this.lbProgress.text = `(${progressText(info, row)})`;
    this.lbProgress.color = info.state === TaskState.Accepted ? '#f61f1f' : '#22a74a';
    this.boxEffectTop.visible = info.state === TaskState.Achieved;
  }

  private onTap(): void {
    if (clock.now - this.tapTime < TAP_MS) return;
    this.tapTime = clock.now;
    BeMgr.it.bindView(MainTaskDialogView.NAME, BeTransVO.create(this));
    ViewMgr.it.push(MainTaskDialogView);
  }

  protected override onDestroy(): void {
    EventCenter.ED.offAllCaller(this);
  }
}
