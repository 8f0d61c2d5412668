import type { PointerEvent } from '#engine/Stage';
import { ManorProxy } from '#features/story/manor/ManorProxy';
import { HomePreviewScript } from '#features/town/home/view/HomePreviewScript';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { countdown } from '#framework/time/countdown';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { SMediator } from '#framework/view/SMediator';
import { pushView, submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import type { GuildFeastBanquetUI } from '#ui/guildFeast/GuildFeastBanquet';
import { endOfFeast } from '../FeastRules';
import { GuildFeastProxy } from '../GuildFeastProxy';
import { GuildFeastRefMgr } from '../GuildFeastRefMgr';

enum EntryState {
  Opening,
  NoTime,
  In,
  End,
}

const CLOCK = 'hh:mm';

/** Tab from which members enter the feast. */
export class GuildFeastBanquetScript extends SMediator {
  static override readonly NAME: string = 'GuildFeastBanquetScript';
  private entryState = EntryState.Opening;

  protected override listens(): EventHandlers {
    const { GuildFeastSetOpenTime, GuildFeastSetTimeBc, GuildFeastLeave } = CmdCode;
    return onAny([GuildFeastSetOpenTime, GuildFeastSetTimeBc, GuildFeastLeave], this.showEntryState);
  }

  private get ui(): GuildFeastBanquetUI {
    return this.view as GuildFeastBanquetUI;
  }

  override onRegister(): void {
    const { boxSee, btnOpening, btnSetTime } = this.ui;
    btnOpening.clickHandler = () => this.enter();
    btnSetTime.on('click', this, () => pushView(btnSetTime, 'ManorGuildFeastView'));
    boxSee.on('click', this, (tap: PointerEvent) => {
      const { host } = GuildFeastProxy.re.getGuildFeastVO();
      if (host) void ManorProxy.re.visitFeastPlayerManor(tap, host.playerId);
    });
  }

  flush(): void {
    const { ui } = this;
    const { anyMemberHomeAreaUnlock: hasHome, host } = GuildFeastProxy.re.getGuildFeastVO();
    ui.boxPlayer.visible = hasHome;
    ui.imgNone.visible = !hasHome;
    ui.btnOpening.disabled = !host;
    // Hide the button for visiting the host's manor until the vote has decided who is host.
    ui.boxSee.visible = !!host;
    ui.lblDesc.visible = false;
    ui.btnSetTime.visible = false;
    ui.btnOpening.label = Language.m48;
    if (!hasHome || !host) return;
    ui.lblName.text = host.nickname;
    ui.container.addScript(HomePreviewScript).update(host.playerId);
    this.showEntryState();
  }

  private get latest(): string {
    return TimerUtils.format(GuildFeastRefMgr.it.defaultOpening, 'hh');
  }

  private showEntryState(): void {
    const { ui } = this;
    const { it } = GuildFeastRefMgr;
    const feast = GuildFeastProxy.re.getGuildFeastVO();
    const now = TimerUtils.serverTime;
    this.entryState = EntryState.Opening;
    ui.btnOpening.gray = false;
    ui.btnOpening.label = Language.m48;
    ui.lblDesc.text = StringUtil.format(Language.m73, this.latest);
    if (!feast.setOpen && now > it.defaultOpening) feast.openTime = it.defaultOpening;
    const isSettled = feast.setOpen && feast.openTime > 0;
    ui.lblDesc.visible = !isSettled;
    ui.lblTime.visible = isSettled;
    ui.btnSetTime.visible = !isSettled && GuildFeastProxy.re.isHost();
    if (!isSettled) {
      ui.btnOpening.gray = true;
      return;
    }
    const end = endOfFeast(feast.openTime, it.getConfigRef());
    const [from, to] = [feast.openTime, end].map((time) => TimerUtils.format(time, CLOCK));
    const hours = StringUtil.format(Language.m46, from, to);
    if (now < feast.openTime) this.wait(EntryState.NoTime, feast.openTime, `${hours}  ${Language.m68}`);
    else if (now < end) this.wait(EntryState.In, end, Language.m69);
    else {
      this.entryState = EntryState.End;
      ui.btnOpening.label = Language.p181;
      ui.btnOpening.gray = true;
      ui.lblTime.text = '';
    }
  }

  private wait(door: EntryState, until: number, before: string): void {
    this.entryState = door;
    const { lblTime } = this.ui;
    countdown(
      lblTime,
      until,
      (left) => {
        lblTime.text = left > 0 ? `${before} ${TimerUtils.leftTime(left)}` : '';
      },
      () => this.showEntryState(),
    );
  }

  private enter(): void {
    const { btnOpening } = this.ui;
    if (this.entryState === EntryState.In) void submit(btnOpening, () => GuildFeastProxy.re.sendGuildFeastEnter());
    else if (this.entryState === EntryState.Opening) gameHooks.showTips(StringUtil.format(Language.x142, this.latest));
    else gameHooks.showTips(this.entryState === EntryState.NoTime ? Language.m49 : Language.m50);
  }
}
