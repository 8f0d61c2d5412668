import { GlobalData } from '#data/player/GlobalData';
import { PlayerProxy } from '#data/player/PlayerProxy';
import { RPMgr } from '#data/redpoint/RPMgr';
import { getConstantRefNumber } from '#data/ref/constants';
import type { Node } from '#engine/Node';
import type { TextInput } from '#engine/ui/TextInput';
import { GuildProxy } from '#features/guilds/guild/GuildProxy';
import { GuildEvent } from '#features/guilds/guildMass/view/GuildEvent';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { activityPage } from '#kit/activity/BaseActivityMediator';
import { formatDateRange } from '#kit/activity/formatDateRange';
import { UIHelper } from '#kit/UIHelper';
import { bindTabs } from '#kit/view/bindTabs';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdMemberType } from '#protocol/net';
import { GuildNameViewUI } from '#ui/guildName/GuildNameView';
import { RPGuildNamePath } from '../badges';
import { GuildNameProxy } from '../GuildNameProxy';
import { eAffixTaskType, nameWithoutAffix } from '../NameRules';
import { proposeAffix, proposeName } from '../propose';

const { deeds, names } = eAffixTaskType;

/** Activity in which the president chooses a word (the affix), and guild members add it to their names. */
export class GuildNameView extends activityPage(
  GuildNameViewUI,
  CmdEnumActivityType.DyGuildName,
  eOpenRefId.guildMass,
) {
  private event: GuildEvent | null = null;
  private type: number = deeds;

  protected override listens(): EventHandlers {
    const { ACTIVITY_ADD_UPDATE, ACTIVITY_ALL_REFRESH, ACTIVITY_REMOVE } = DynamicActivityNames;
    const { DyGuildNameInfo, DyGuildNameBc, DyGuildNameReward, DyGuildNameRewardBc } = CmdCode;
    const { DyGuildNameChangeAffix, DyGuildNameChangePlayerName, GuildExit, GuildMemberTypeBc, GuildInfo } = CmdCode;
    return {
      ...onAny([ACTIVITY_ADD_UPDATE, ACTIVITY_ALL_REFRESH, ACTIVITY_REMOVE], () => this.event?.showTime()),
      ...onAny([DyGuildNameBc, DyGuildNameReward], this.showTasks),
      ...onAny([DyGuildNameChangeAffix, DyGuildNameChangePlayerName], this.showNameInput),
      ...onAny([DyGuildNameInfo, DyGuildNameRewardBc, GuildExit, GuildMemberTypeBc, GuildInfo], this.showAll),
    };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    const { re } = GuildNameProxy;
    this.event = new GuildEvent(this, {
      activity: () => re.vo,
      dates: ({ startTime, endTime }) => formatDateRange(startTime, endTime, '-', 'MM.dd'),
      days: 'd',
      leaves: true,
    });
    ui.textInput1.maxChars = getConstantRefNumber('GUILDMASS_LIMITCHAR1');
    ui.textInput2.maxChars = getConstantRefNumber('GUILDMASS_LIMITCHAR2');
    ui.btn1.clickHandler = () => propose(ui.btn1, ui.textInput1, Language.c89, proposeAffix);
    ui.btn2.clickHandler = () => propose(ui.btn2, ui.textInput2, Language.c90, proposeName);
    RPMgr.setNode(ui.btn1, RPGuildNamePath.prefixPath());
    const tabs = [
      { type: deeds, label: Language.gm05, tip: Language.gm09 },
      { type: names, label: Language.gm06, tip: Language.gm10 },
    ];
    bindTabs(ui.listTitle, tabs, {
      label: ({ label }) => label,
      badge: ({ type }) => RPGuildNamePath.typePath(type),
      select: ({ type, label, tip }) => {
        this.type = type;
        ui.titleName.text = label;
        ui.lbTopTips1.text = tip;
        this.showAll();
      },
    });
    this.event.showTime();
    void re.sendDyGuildNameInfo();
    void PlayerProxy.re.sendPlayerGetAttrs();
  }

  private showAll(): void {
    const isMember =
      this.event?.showGuild(GlobalData.player.guildId > 0 ? `${Language.gm01}:` : Language.p176) ?? false;
    this.ui.boxNoGuild.visible = !isMember;
    this.showNameInput();
    this.showTasks();
  }

  /**
   * Shows the input field for the guild's affix or for the player's new name. Shows a hint if the player can't enter
   * either.
   */
  private showNameInput(): void {
    const { lblTips, boxState1, boxState2, lblPrefix2, boxInput, boxComplete, lblNewName } = this.ui;
    const { prefixName } = GuildNameProxy.re;
    const isPresident = GuildProxy.re.powerType === CmdMemberType.PRESIDENT;
    const isOnNames = this.type === names;
    const own = nameWithoutAffix(GlobalData.player.nickname, prefixName);
    boxState1.visible = isOnNames && !prefixName && isPresident;
    boxState2.visible = isOnNames && prefixName !== '';
    lblTips.visible = !boxState1.visible && !boxState2.visible;
    // Only members see the hint that the president is still choosing an affix.
    lblTips.text = isOnNames && GlobalData.player.guildId > 0 ? Language.gm08 : Language.gm07;
    lblPrefix2.text = prefixName;
    boxInput.visible = own === '';
    boxComplete.visible = own !== '';
    lblNewName.text = own;
  }

  private showTasks(): void {
    this.ui.listTask.array = GuildNameProxy.re.getTaskInfoList().filter(({ type }) => type === this.type);
  }
}

function propose(
  control: Node,
  { text }: TextInput,
  empty: string,
  send: (control: Node, name: string) => Promise<void>,
): void {
  const name = text.trim();
  if (name) void send(control, name);
  else UIHelper.showTips(empty);
}
