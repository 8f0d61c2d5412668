import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import { ChatUtils } from '#features/people/chat/ChatUtils';
import { ChatPreviewScript } from '#features/people/chat/view/script/ChatPreviewScript';
import { eCHAT_TAB } from '#framework/enums/chat';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { ScreenAdapter } from '#framework/view/ScreenAdapter';
import { ViewMgr } from '#framework/view/ViewMgr';
import { view } from '#framework/view/view';
import { FireWorksEffectUtils } from '#kit/effect/FireWorksEffectUtils';
import { UIHelper } from '#kit/UIHelper';
import { pushView } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { ChatChannel, type CmdGuildFeastFireworkBC, type CmdGuildFeastPlayerVO } from '#protocol/net';
import { ManorGuildFeastViewUI } from '#ui/guildFeast/ManorGuildFeastView';
import { GuildFeastTablesUI } from '#ui/guildFeast/scene/GuildFeastTables';
import { endOfFeast } from '../FeastRules';
import { GuildFeastProxy } from '../GuildFeastProxy';
import { GuildFeastRefMgr } from '../GuildFeastRefMgr';
import { GuildFeastMnaorTableScript } from './GuildFeastMnaorTableScript';
import { MaleConfidantManager } from './MaleConfidantManager';

const KINDS = [1, 3, 5] as const;
const MAX_BURSTS = 8;
const BURST_MS = 420;
/** Area of the screen in which fireworks burst. */
const SKY = { left: 120, width: 510, top: 330, height: 260 };

/** The host's manor during the feast. Before the feast, the host opens it to set the opening time. */
export class ManorGuildFeastView extends view(ManorGuildFeastViewUI, eOpenRefId.guildFeast)<number | undefined> {
  private guests!: MaleConfidantManager;
  private tables!: GuildFeastTablesUI;
  /** Whether the player takes part in the feast, and has to leave it when the view closes. */
  private isSeated = false;

  protected override listens(): EventHandlers {
    const { GuildFeastSetOpenTime, GuildFeastSetTimeBc, GuildFeastHostChangeBc } = CmdCode;
    return {
      [CmdCode.GuildFeastEnterOrLeaveBc]: ({ enter, player }) => player && this.updateGuest(enter, player),
      [CmdCode.GuildFeastFireworkBc]: this.showFireworks,
      [NotifyName.CHAT_INFO_UPDATE]: (chat) => {
        if (chat.channel === ChatChannel.Guild && chat.sender) {
          this.guests.say(chat.sender.playerId, ChatUtils.parseMsg(chat));
        }
      },
      ...onAny([GuildFeastSetOpenTime, GuildFeastSetTimeBc, GuildFeastHostChangeBc], this.updateUI),
    };
  }
  private get feast() {
    return GuildFeastProxy.re.getGuildFeastVO();
  }

  protected override onInitUI(): void {
    const { ui } = this;
    const { btnFireworks, btnTime, boxPlace, panel } = ui;
    this.tables = ui.boxTables.addChild(new GuildFeastTablesUI());
    this.guests = new MaleConfidantManager(this.tables.boxFloor, () => this.feast.host?.playerId ?? 0);
    btnFireworks.clickHandler = () => pushView(btnFireworks, 'GuildFeastFireworks');
    btnTime.on('click', this, () => pushView(btnTime, 'GuildFeastSetTime'));
    ui.chat.getScript(ChatPreviewScript).type = eCHAT_TAB.GUILD;
    this.tables.imgReward.visible = false;
    panel.scrollTo((boxPlace.width * boxPlace.scaleX - ScreenAdapter.width) / 2, 0);
  }

  protected override updateUI(): void {
    const { ui, feast } = this;
    const end = endOfFeast(feast.openTime, GuildFeastRefMgr.it.getConfigRef());
    const now = TimerUtils.serverTime;
    const isOn = feast.openTime <= now && now < end;
    this.setTitle(StringUtil.format(Language.feastOf, feast.host?.nickname));
    ui.btnTime.visible = GuildFeastProxy.re.isHost() && !feast.setOpen;
    ui.btnFireworks.visible = isOn;
    ui.chat.visible = isOn;
    ui.timeLine.visible = feast.openTime > 0;
    ui.timeLine.lbWhat.text = isOn ? Language.m69 : Language.m68;
    if (isOn) this.sit();
    if (isOn) ui.timeLine.until(end, () => this.end());
    else if (feast.openTime > now)
      ui.timeLine.until(feast.openTime, () => void GuildFeastProxy.re.sendGuildFeastEnter());
  }

  private sit(): void {
    if (this.isSeated) return;
    this.isSeated = true;
    this.tables.imgReward.visible = true;
    const script = this.tables.addScript(GuildFeastMnaorTableScript);
    script.setBubbleScale(this.ui.boxPlace.scaleX);
    script.flush();
    for (const player of this.feast.getAttendPlayers()) this.updateGuest(true, player);
  }

  private updateGuest(hasCome: boolean, { playerId, nickname }: CmdGuildFeastPlayerVO): void {
    if (hasCome) this.guests.addMaleFeastConfidant(playerId, nickname);
    else this.guests.removeMaleFeastConfidant(playerId);
  }

  /** Shows the fireworks one after another in the visible part of the sky. */
  private showFireworks({ player, count, reward }: CmdGuildFeastFireworkBC): void {
    const { boxSky, panel } = this.ui;
    gameHooks.showTips(StringUtil.format(Language.feastFireworks, player?.nickname, count));
    UIHelper.showTipsItemRewards(ItemUtils.server2itemList(reward));
    for (let i = 0; i < Math.min(count, MAX_BURSTS); i++) {
      boxSky.timer(1 + i * BURST_MS, () => {
        const x = panel.hScrollBar.value + SKY.left + Math.random() * SKY.width;
        const y = SKY.top + Math.random() * SKY.height;
        FireWorksEffectUtils.addSmallFireWork(KINDS[i % KINDS.length]!, { x, y }, null, boxSky);
      });
    }
  }

  private end(): void {
    gameHooks.showTips(Language.m50);
    ViewMgr.it.popByName('GuildFeastFireworks');
    this.destroy();
  }

  protected override onClose(): void {
    FireWorksEffectUtils.clear();
    if (this.isSeated && GlobalData.player.guildId > 0) void GuildFeastProxy.re.sendGuildFeastLeave();
  }
}
