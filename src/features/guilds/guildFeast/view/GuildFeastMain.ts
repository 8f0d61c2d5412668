import { RPMgr } from '#data/redpoint/RPMgr';
import type { Node } from '#engine/Node';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { EventHandlers } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { countdown } from '#framework/time/countdown';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { SMediator } from '#framework/view/SMediator';
import { view } from '#framework/view/view';
import { pushView } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { CmdGuildFeastStatus } from '#protocol/net';
import { GuildFeastBanquetUI } from '#ui/guildFeast/GuildFeastBanquet';
import { GuildFeastEnrollUI } from '#ui/guildFeast/GuildFeastEnroll';
import { GuildFeastMainUI } from '#ui/guildFeast/GuildFeastMain';
import { GuildFeastRaiseUI } from '#ui/guildFeast/GuildFeastRaise';
import { GuildFeastVoteUI } from '#ui/guildFeast/GuildFeastVote';
import { RPGuildFeastCtrl } from '../badges';
import { GuildFeastProxy } from '../GuildFeastProxy';
import { GuildFeastRefMgr } from '../GuildFeastRefMgr';
import { GuildFeastBanquetScript } from './GuildFeastBanquetScript';
import { GuildFeastEnrollScript } from './GuildFeastEnrollScript';
import { GuildFeastRaiseScript } from './GuildFeastRaiseScript';
import { GuildFeastVoteScript } from './GuildFeastVoteScript';

interface Page {
  readonly layout: new () => Node;
  readonly script: new () => SMediator & { flush(): void };
}

const { Guild_Feast_Apply, Guild_Feast_Vote, Guild_Feast_Task, Guild_Feast_Open } = CmdGuildFeastStatus;
const PAGES: Readonly<Record<CmdGuildFeastStatus, Page>> = {
  [Guild_Feast_Apply]: { layout: GuildFeastEnrollUI, script: GuildFeastEnrollScript },
  [Guild_Feast_Vote]: { layout: GuildFeastVoteUI, script: GuildFeastVoteScript },
  [Guild_Feast_Task]: { layout: GuildFeastRaiseUI, script: GuildFeastRaiseScript },
  [Guild_Feast_Open]: { layout: GuildFeastBanquetUI, script: GuildFeastBanquetScript },
};
const [RUNNING, OVER] = ['#a76e64', '#ea4d49'];

/** The guild's weekly feast, with a tab for each stage: enrolment, vote, donations and banquet. */
export class GuildFeastMain extends view(GuildFeastMainUI, eOpenRefId.guildFeast) {
  private selected: CmdGuildFeastStatus = Guild_Feast_Apply;
  /** Stage of the feast at the last refresh; null before the first. */
  private lastStage: CmdGuildFeastStatus | null = null;

  protected override listens(): EventHandlers {
    return {
      [CmdCode.GuildFeastInfo]: this.refreshStage,
      // Redraw the tab: if the player is the new host, the button for setting the opening time appears.
      [CmdCode.GuildFeastHostChangeBc]: this.rebuild,
      [NotifyName.GuildFeastSelectTab]: (stage) => {
        this.selected = stage;
        this.rebuild();
      },
    };
  }

  protected override onInitUI(): void {
    const { btnReward, btnRank, btnDonateReward } = this.ui;
    btnReward.clickHandler = () => pushView(btnReward, 'GuildFeastReward');
    btnRank.clickHandler = () => pushView(btnRank, 'GuildFeastRank');
    btnDonateReward.clickHandler = () => pushView(btnDonateReward, 'GuildFeastDonateRewardDialog');
    const path = RPGuildFeastCtrl.path('btnDonateReward');
    RPMgr.removeNode(path, false);
    RPMgr.setNode(btnDonateReward, path);
    GuildFeastProxy.re.ask();
    this.refreshStage();
  }

  /** Selects the current stage's tab when that stage begins. Otherwise the selected tab stays. */
  private refreshStage(): void {
    const { status } = GuildFeastProxy.re.getGuildFeastVO();
    if (status !== this.lastStage) this.selected = status;
    this.lastStage = status;
    this.ui.btnRank.visible = status !== Guild_Feast_Apply;
    this.rebuild();
  }

  private rebuild(): void {
    const { ui, selected } = this;
    for (const [i, row] of GuildFeastRefMgr.it.getTimeRefs().entries()) {
      const tab = ui[`tab${i + 1}` as 'tab1'];
      tab.selected = selected;
      tab.dataSource = row;
    }
    const { layout, script } = PAGES[selected];
    ui.box.destroyChildren();
    ui.box.addChild(new layout()).addScript(script).flush();
    const end = GuildFeastRefMgr.it.momentOf(GuildFeastRefMgr.it.getTimeRef(selected)?.endTime ?? 0);
    countdown(ui.lblTime, end, (left) => {
      ui.lblTime.color = left > 0 ? RUNNING : OVER;
      ui.lblTime.text = left > 0 ? TimerUtils.leftTime(left, Language.m1) : Language.p181;
    });
  }
}
