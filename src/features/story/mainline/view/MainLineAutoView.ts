import { Second } from '#framework/constants';
import { MainlineAutoFightState } from '#framework/enums/mainline';
import { AppFacade } from '#framework/facade/AppFacade';
import { onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import { MainLineAutoViewUI } from '#ui/mainline/MainLineAutoView';
import { MainLineAutoFightMgr } from '../MainLineAutoFightMgr';
import { MainlineProxy } from '../MainlineProxy';
import { openStory } from '../ways';

const { OnGoing, Fail, MoneyNotEnough, Guide, Login, Level, AllFinished } = MainlineAutoFightState;
const TASK = 'ui/main/main_icon_task_01.png';
const LOST = 'ui/main/main_icon_task_02.png';
const WAITS = 'ui/main/main_icon_task_03.png';

/** Picture, text key of the stop reason, and text colour for each state of auto-play. */
const LOOKS = {
  [OnGoing]: [TASK, null, '#fef5c6'],
  [Fail]: [LOST, 'c43', '#ff4c34'],
  [MoneyNotEnough]: [WAITS, 'c42', '#f1b257'],
  [Guide]: [WAITS, 'c41', '#f1b257'],
  [Login]: [WAITS, 'c58', '#f1b257'],
  [Level]: [WAITS, 'p348', '#f1b257'],
  [AllFinished]: [TASK, null, '#fef5c6'],
} as const;

const FIRST_MS = 5 * Second;
const TURN_MS = 3 * Second;
const MOST_DOTS = 3;

/** Shows the state of auto-play in the main city. The view's timer also runs auto-play in the background. */
export class MainLineAutoView extends MainLineAutoViewUI {
  private dots = 0;
  private lastTurn = 0;
  private isTicking = false;

  constructor() {
    super();
    const { MAINLINE_AUTO_FIGHT, MAINLINE_AUTO_FIGHT_UPDATE_STATE } = NotifyName;
    AppFacade.it.listen(this, {
      ...onAny([MAINLINE_AUTO_FIGHT, MAINLINE_AUTO_FIGHT_UPDATE_STATE], this.refresh),
      ...onAny([CmdCode.MainGetCurrentStage, CmdCode.MainForward], this.refresh),
    });
    this.on('click', this, () => void openStory());
    this.refresh();
  }

  private refresh(): void {
    const { autoFight, autoState } = MainLineAutoFightMgr.it;
    // Hide after the end of the story: auto-play can't be switched off any more, because the story map stays closed.
    this.visible = autoFight && !MainlineProxy.re.isAllFinished();
    const [picture, reason, colour] = LOOKS[autoState];
    this.imgState.skin = picture;
    this.lbState.color = colour;
    this.lbState.text = reason ? `${Language.c45}${Language[reason]}` : Language.c44 + '.'.repeat(this.dots);
    if (autoFight === this.isTicking) return;
    this.isTicking = autoFight;
    this.clearTimer(this.tick);
    this.clearTimer(this.begin);
    if (autoFight) this.timer(FIRST_MS, this.begin);
  }

  private begin(): void {
    this.timerLoop(Second, this.tick);
  }

  private tick(): void {
    const auto = MainLineAutoFightMgr.it;
    if (auto.autoState === OnGoing) {
      this.lbState.text = Language.c44 + '.'.repeat(this.dots);
      this.dots = (this.dots + 1) % (MOST_DOTS + 1);
    }
    const now = TimerUtils.serverTime;
    // Use the absolute difference, because the server time may also jump back.
    if (Math.abs(now - this.lastTurn) < TURN_MS) return;
    this.lastTurn = now;
    auto.checkEvent();
  }
}
