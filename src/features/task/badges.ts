import { RPBaseCtrl, type RPCtrlCollectVO } from '#data/redpoint/RPBaseCtrl';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { RPPath } from '#framework/enums/RPPath';
import { EventCenter } from '#framework/facade/EventCenter';
import { CmdCode } from '#protocol/codes';
import { CmdTaskType } from '#protocol/net';
import { OpenMgr } from '../funcOpen/OpenMgr';
import { TaskProxy } from './TaskProxy';

const CHANGES = [CmdCode.TaskInfoList, CmdCode.TaskInfoVobc, CmdCode.TaskReward, CmdCode.TaskOnceReward];

/** The tabs of the task view, and with them its icon. */
class TaskRPCtrl extends RPBaseCtrl {
  private readonly tabs = this.checker(eOpenRefId.achieve, () => this.update());

  override init(): void {
    super.init();
    for (const code of [...CHANGES, CmdCode.TaskActiveReward]) {
      EventCenter.ED.on(String(code), this.tabs, this.tabs.throttle);
    }
  }

  override stop(): void {
    super.stop();
    EventCenter.ED.offAllCaller(this.tabs);
  }

  override collect(): RPCtrlCollectVO {
    const { DAILY_POINT, ACHIEVEMENT_POINT } = eCURRENCY_INITIAL_TYPE;
    const check = (): void => this.throttle();
    return { ...super.collect(), items: { [DAILY_POINT]: check, [ACHIEVEMENT_POINT]: check } };
  }

  private update(): void {
    const isOpen = OpenMgr.checkOpenId(eOpenRefId.achieve);
    this.toggle(isOpen && TaskProxy.re.hasReward(CmdTaskType.dailyType), this.getDailyTaskPath());
    this.toggle(isOpen && TaskProxy.re.hasReward(CmdTaskType.achievementType), this.getAchievementTaskPath());
  }

  getDailyTaskPath(): string {
    return RPPathMgr.p2(RPPathMgr.prePath(eOpenRefId.achieve), RPPath.TASK_TAB_DAILY);
  }

  getAchievementTaskPath(): string {
    return RPPathMgr.p2(RPPathMgr.prePath(eOpenRefId.achieve), RPPath.TASK_TAB_ACHIEVEMENT);
  }
}

export const taskCtrlFn = new TaskRPCtrl();
