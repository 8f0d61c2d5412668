import { FunctionOpenRefMgr } from '#data/ref/tables/CommonRefs';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { TimerUtils } from '#framework/util/TimerUtils';
import { activityPage } from '#kit/activity/BaseActivityMediator';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { GuildMassViewUI } from '#ui/guildMass/GuildMassView';
import { GuildMassProxy } from '../GuildMassProxy';
import { GuildEvent } from './GuildEvent';

const monthAndDay = (time: number): string => TimerUtils.timeFormat(time, `M${Language.p45}d`);

/** Lists the tasks that the members of a guild complete together during an activity. */
export class GuildMassView extends activityPage(
  GuildMassViewUI,
  CmdEnumActivityType.DyGuildMassTask,
  eOpenRefId.guildMass,
) {
  private event: GuildEvent | null = null;

  protected override listens(): EventHandlers {
    const { ACTIVITY_ADD_UPDATE, ACTIVITY_ALL_REFRESH, ACTIVITY_REMOVE } = DynamicActivityNames;
    const { DyGuildMassTaskInfo, DyGuildMassTaskReward, DyGuildMassTaskBc, DyTaskGuildRewardBc } = CmdCode;
    return {
      ...onAny([ACTIVITY_ADD_UPDATE, ACTIVITY_ALL_REFRESH, ACTIVITY_REMOVE], () => this.event?.showTime()),
      ...onAny([DyGuildMassTaskInfo, DyGuildMassTaskReward, DyGuildMassTaskBc, DyTaskGuildRewardBc], this.showTasks),
      ...onAny([CmdCode.GuildExit, CmdCode.GuildMemberTypeBc, CmdCode.GuildInfo], () => {
        this.showGuild();
        this.showTasks();
      }),
    };
  }

  protected override onInitUI(): void {
    const { re } = GuildMassProxy;
    this.setTitle(re.vo?.activityName ?? '');
    this.event = new GuildEvent(this, {
      activity: () => re.vo,
      dates: ({ startTime, endTime }) => `${monthAndDay(startTime)}-${monthAndDay(endTime - 1)}${Language.p46}`,
      days: 'dd',
      leaves: false,
    });
    this.showGuild();
    this.event.showTime();
    void re.sendDyGuildMassTaskInfo();
  }

  private showGuild(): void {
    const { boxGuild, boxGo, lbTopTips6, lbTopTips7 } = this.ui;
    const isMember = this.event?.showGuild(Language.gm01 + Language.gm00) ?? false;
    boxGuild.visible = isMember;
    boxGo.visible = lbTopTips6.visible = lbTopTips7.visible = !isMember;
    const condition = FunctionOpenRefMgr.it.getFunctionOpenRefById(eOpenRefId.guild)?.desc ?? '';
    lbTopTips6.text = Language.gm02;
    lbTopTips7.text = `(${condition}${Language.p48})`;
  }

  private showTasks(): void {
    this.ui.listTask.array = GuildMassProxy.re.getTaskInfoList();
  }
}
