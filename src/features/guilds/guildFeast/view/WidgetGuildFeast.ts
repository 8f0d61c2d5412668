import { GlobalData } from '#data/player/GlobalData';
import { RPMgr } from '#data/redpoint/RPMgr';
import { AppFacade } from '#framework/facade/AppFacade';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { countdown } from '#framework/time/countdown';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { SMediator } from '#framework/view/SMediator';
import { CmdCode } from '#protocol/codes';
import { WidgetGuildFeastUI } from '#ui/guildFeast/WidgetGuildFeast';
import { endOfFeast } from '../FeastRules';
import { GuildFeastProxy } from '../GuildFeastProxy';
import { GuildFeastRefMgr } from '../GuildFeastRefMgr';

interface Notice {
  readonly caption: string;
  readonly until: number;
  /** Start and end of the time in which a tap on this countdown opens the feast. Otherwise, a tap shows both times. */
  readonly from: number;
  readonly to: number;
  readonly isOn: boolean;
}

const CLOCK = 'hh:mm';

/**
 * Countdown in the main city until the guild's feast begins or, during the feast, until it ends. Hidden until the
 * opening time is set.
 */
export class WidgetGuildFeast extends SMediator {
  static override readonly NAME: string = 'WidgetGuildFeast';
  private notice: Notice | null = null;
  private readonly ui = new WidgetGuildFeastUI();

  protected override listens(): EventHandlers {
    return onAny([CmdCode.GuildFeastSetTimeBc, NotifyName.GuildFeastBanquet], this.updateUI);
  }

  override onRegister(): void {
    this.view.addChild(this.ui).on('click', this, this.tap);
    this.updateUI();
  }

  private read(): Notice | null {
    const { setOpen, openTime } = GuildFeastProxy.re.getGuildFeastVO();
    const config = GuildFeastRefMgr.it.getConfigRef();
    const now = TimerUtils.serverTime;
    const end = endOfFeast(openTime, config);
    if (GlobalData.player.guildId <= 0 || now >= end) return null;
    if (setOpen) {
      const isOn = now >= openTime;
      const caption = isOn ? Language.m67 : Language.m66;
      return { caption, until: isOn ? end : openTime, from: openTime, to: end, isOn };
    }
    const opening = GuildFeastRefMgr.it.defaultOpening;
    const isLate = now > opening;
    const from = TimerUtils.zeroPoint(opening);
    const to = isLate ? endOfFeast(opening, config) : opening;
    if (now < from || now >= to) return null;
    return { caption: isLate ? Language.m67 : Language.m125, until: to, from, to, isOn: false };
  }

  private updateUI(): void {
    const { ui } = this;
    this.notice = this.read();
    ui.visible = this.notice !== null;
    RPMgr.setIcon(this.notice?.isOn ?? false, ui, undefined, {
      callback: (icon) => Object.assign(icon, { right: 26, y: -4 }),
    });
    if (!this.notice) return;
    ui.lblDesc.text = this.notice.caption;
    const show = (left: number): void => {
      ui.lblTime.text = TimerUtils.leftTime(left);
    };
    countdown(ui.lblTime, this.notice.until, show, () => this.updateUI());
  }

  private tap(): void {
    if (!this.notice) return;
    const { from, to } = this.notice;
    const now = TimerUtils.serverTime;
    if (now < from || now >= to) {
      const hours = [from, to].map((time) => TimerUtils.format(time, CLOCK));
      gameHooks.showTips(StringUtil.format(Language.m46, ...hours));
    } else if (GlobalData.player.guildId <= 0) gameHooks.showTips(Language.p496);
    else AppFacade.it.sendNotification(NotifyName.Open_GuildFeastMain);
  }
}
