import { GlobalData } from '#data/player/GlobalData';
import type { Node } from '#engine/Node';
import type { Button } from '#engine/ui/Button';
import type { Label } from '#engine/ui/Label';
import type { DynamicActivityVO } from '#features/activities/activity/DynamicActivityVO';
import { GuildProxy } from '#features/guilds/guild/GuildProxy';
import { FuncOpenProxy } from '#features/town/funcOpen/FuncOpenProxy';
import { Day } from '#framework/constants';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Language } from '#framework/Language';
import { countdown } from '#framework/time/countdown';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { BaseMediator } from '#framework/view/BaseMediator';
import { UIHelper } from '#kit/UIHelper';
import { pushView } from '#kit/view/tap';

interface Parts extends Node {
  readonly lbTopTips3: Label;
  readonly lbTopTips5: Label;
  readonly lbGuildTips: Label;
  readonly lbGuildName: Label;
  readonly btnGo: Button;
}

interface Terms {
  activity(): DynamicActivityVO | null;
  /** Returns the text with the activity's first and last day. */
  dates(activity: DynamicActivityVO): string;
  /** Format of the number of days in the countdown: "d", or "dd" for at least two digits. */
  readonly days: string;
  /** Whether a tap on the button to find a guild also closes this view. */
  readonly leaves: boolean;
}

/** Controls that the views of guild activities share: dates, countdown, guild name, and a button to find a guild. */
export class GuildEvent {
  constructor(
    private readonly view: BaseMediator<Parts>,
    private readonly terms: Terms,
  ) {
    view.ui.btnGo.clickHandler = () => this.findGuild();
  }

  /**
   * Shows the activity's dates and countdown, or closes the view if the activity has ended. Call this again whenever
   * the activity changes.
   */
  showTime(): void {
    const { ui } = this.view;
    const { activity, dates, days } = this.terms;
    const running = activity();
    ui.lbTopTips3.text = running ? dates(running) : '';
    const end = running?.endTime ?? 0;
    if (end <= TimerUtils.serverTime) {
      this.closeView();
      return;
    }
    const show = (left: number): void => {
      const clock = 'hh:mm:ss';
      ui.lbTopTips5.text = TimerUtils.leftTime(left, left > Day ? `${days}${Language.xf08}${clock}` : clock);
    };
    countdown(ui.lbTopTips5, end, show, () => this.closeView());
  }

  private closeView(): void {
    UIHelper.showTips(Language.p181);
    this.view.destroy();
  }

  /** Shows `words` and, for guild members, the guild's name. Returns whether the player is in a guild. */
  showGuild(words: string): boolean {
    const { ui } = this.view;
    const isMember = GlobalData.player.guildId > 0;
    ui.lbGuildTips.text = words;
    ui.lbGuildName.text = isMember ? (GuildProxy.re.guildInfoData?.baseInfo?.name ?? '') : '';
    return isMember;
  }

  private findGuild(): void {
    if (!FuncOpenProxy.re.isOpen(eOpenRefId.guild)) {
      UIHelper.showTips(Language.p171);
      return;
    }
    pushView(this.view.ui.btnGo, 'GuildListDialog', [this.view.mediatorName]);
    if (this.terms.leaves) this.view.destroy();
  }
}
