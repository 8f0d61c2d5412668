import type { PointerEvent } from '#engine/Stage';
import { GuildProxy } from '#features/guilds/guild/GuildProxy';
import { ManorProxy } from '#features/story/manor/ManorProxy';
import { HomePreviewScript } from '#features/town/home/view/HomePreviewScript';
import type { EventHandlers } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { SMediator } from '#framework/view/SMediator';
import { CmdCode } from '#protocol/codes';
import { CmdGuildFeastStatus } from '#protocol/net';
import type { GuildFeastVoteUI } from '#ui/guildFeast/GuildFeastVote';
import { GuildFeastProxy } from '../GuildFeastProxy';
import { GuildFeastRefMgr } from '../GuildFeastRefMgr';

const [SIMPLE, DETAILED] = [0, 1];
const KNOB = [0, 84];

/** Tab in which guild members vote for the feast's host. Without candidates, it shows the president's manor. */
export class GuildFeastVoteScript extends SMediator {
  static override readonly NAME: string = 'GuildFeastVoteScript';
  private mode = SIMPLE;

  protected override listens(): EventHandlers {
    return { [CmdCode.GuildFeatsVote]: this.showList };
  }

  private get ui(): GuildFeastVoteUI {
    return this.view as GuildFeastVoteUI;
  }

  override onRegister(): void {
    const { lblSwitch1, lblSwitch2, boxSee } = this.ui;
    for (const label of [lblSwitch1, lblSwitch2]) label.on('click', this, () => this.toggleList());
    boxSee.on('click', this, (tap: PointerEvent) => {
      const president = GuildProxy.re.guildInfoData?.baseInfo?.presidentId;
      if (president) void ManorProxy.re.visitFeastPlayerManor(tap, president);
    });
    this.showSwitch();
  }

  flush(): void {
    const { boxNone, boxHave, boxNotShow, labNotShow, imgNone } = this.ui;
    const feast = GuildFeastProxy.re.getGuildFeastVO();
    const isEarly = feast.status === CmdGuildFeastStatus.Guild_Feast_Apply;
    const hasHome = isEarly || feast.anyMemberHomeAreaUnlock;
    const hasCandidates = feast.isVoteInfos();
    imgNone.visible = !hasHome;
    boxNone.visible = hasHome && (isEarly || !hasCandidates);
    boxHave.visible = hasHome && !isEarly && hasCandidates;
    labNotShow.visible = isEarly;
    boxNotShow.visible = !isEarly;
    if (boxHave.visible) this.showList();
    else if (boxNone.visible && !isEarly) this.showPresident();
  }

  private showPresident(): void {
    const { labHoldName, lblPresident, container } = this.ui;
    const guild = GuildProxy.re.guildInfoData?.baseInfo;
    labHoldName.text = GuildFeastProxy.re.getGuildFeastVO().host?.nickname ?? '';
    lblPresident.text = guild?.presidentName ?? '';
    container.addScript(HomePreviewScript).update(guild?.presidentId ?? 0);
  }

  private showList(): void {
    const { listSimple, listDetailed, lblTicket } = this.ui;
    const feast = GuildFeastProxy.re.getGuildFeastVO();
    const candidates = feast.getVoteInfos();
    for (const [list, mode] of [
      [listSimple, SIMPLE],
      [listDetailed, DETAILED],
    ] as const) {
      list.visible = this.mode === mode;
      list.array = this.mode === mode ? candidates : [];
    }
    const used = GuildFeastProxy.re.getPlayerInfo()?.voteTimes ?? 0;
    const isVoting = feast.status === CmdGuildFeastStatus.Guild_Feast_Vote;
    lblTicket.text = isVoting ? `${GuildFeastRefMgr.it.getConfigRef().voteNum - used}` : '0';
  }

  private toggleList(): void {
    this.mode = (this.mode + 1) % 2;
    this.showSwitch();
    this.showList();
  }

  private showSwitch(): void {
    const { btnSwitch } = this.ui;
    btnSwitch.x = KNOB[this.mode]!;
    btnSwitch.label = this.mode === DETAILED ? Language.m58 : Language.m57;
  }
}
