import { GlobalData } from '#data/player/GlobalData';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { SysLog } from '#framework/log/loggers';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { CmdPlayerGuildPublicityType } from '#protocol/net';
import { GuildPublicityMainViewUI } from '#ui/guildPublicity/GuildPublicityMainView';
import { GuildPublicityProxy } from '../GuildPublicityProxy';
import { GuildPublicityState } from '../PublicityRules';

const {
  GuildPublicityType_None: none,
  GuildPublicityType_Single: single,
  GuildPublicityType_Coop: coop,
} = CmdPlayerGuildPublicityType;
const TITLES: Readonly<Record<number, number>> = { [none]: 1, [single]: 2, [coop]: 3 };
const WHOLE_BAR = 588;

/** Main view of the guild's publicity campaign: members make publicity trips, alone or with another member. */
export class GuildPublicityMainView extends view(GuildPublicityMainViewUI, eOpenRefId.guildPublicity) {
  protected override listens(): EventHandlers {
    const { GuildPublicityInfo, GuildPublicityTypeChoose, GuildPublicityStart, GuildPublicityCoChoose } = CmdCode;
    const { GuildPublicityInfoChangeBc, PlayerGuildPublicityInfoBc } = CmdCode;
    return {
      ...onAny([GuildPublicityInfo, GuildPublicityTypeChoose, GuildPublicityStart, GuildPublicityCoChoose], this.show),
      ...onAny([GuildPublicityInfoChangeBc, PlayerGuildPublicityInfoBc], this.show),
    };
  }

  protected override onInitUI(): void {
    void GuildPublicityProxy.re.sendGuildPublicityInfo();
  }

  private show(): void {
    const { boxReady, lbBottom, boxDoing, imgTitle, item1, item2 } = this.ui;
    const { guildPublicityState: state, playerGuildPublicityInfo: own, task } = GuildPublicityProxy.re;
    if (state === GuildPublicityState.NONE) {
      // Log an error only for guild members: players who have left the guild have no publicity data.
      if (GlobalData.player.guildId > 0) SysLog.error(`商会宣传没有数据! 状态=${state}`);
      this.destroy();
      return;
    }
    const isReady = state === GuildPublicityState.NO_START;
    imgTitle.skin = `ui/guildPublicity/shxc_img_0${isReady ? 1 : (TITLES[own?.type ?? none] ?? 1)}.png`;
    boxReady.visible = lbBottom.visible = isReady;
    boxDoing.visible = !isReady;
    this.showProgress();
    if (isReady) {
      item1.show(coop);
      item2.show(single);
    } else if (task) boxDoing.show(task);
  }

  private showProgress(): void {
    const { task, progress } = GuildPublicityProxy.re;
    if (!task) return;
    this.ui.lbProgress.text = `${progress}/${task.count}`;
    this.ui.imgBar.width = WHOLE_BAR * Math.min(1, progress / task.count);
  }
}
