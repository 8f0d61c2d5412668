import type { PointerEvent } from '#engine/Stage';
import { ManorProxy } from '#features/story/manor/ManorProxy';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { SMediator } from '#framework/view/SMediator';
import { CmdCode } from '#protocol/codes';
import { CmdGuildFeastStatus } from '#protocol/net';
import type { GuildFeastRaiseUI } from '#ui/guildFeast/GuildFeastRaise';
import { GuildFeastProxy } from '../GuildFeastProxy';
import { GuildFeastRefMgr } from '../GuildFeastRefMgr';

const { Guild_Feast_Apply, Guild_Feast_Vote } = CmdGuildFeastStatus;

/** Tab of the donation stage: shows the host, and the dishes that members donate for. */
export class GuildFeastRaiseScript extends SMediator {
  static override readonly NAME: string = 'GuildFeastRaiseScript';

  protected override listens(): EventHandlers {
    const { GuildFeastTaskBc, GuildFeastDonate, GuildFeastDonateCount, ItemBc } = CmdCode;
    return onAny([GuildFeastTaskBc, GuildFeastDonate, GuildFeastDonateCount, ItemBc], this.showDishes);
  }

  private get ui(): GuildFeastRaiseUI {
    return this.view as GuildFeastRaiseUI;
  }

  override onRegister(): void {
    this.ui.btnSee.on('click', this, (tap: PointerEvent) => {
      const { host } = GuildFeastProxy.re.getGuildFeastVO();
      if (host) void ManorProxy.re.visitFeastPlayerManor(tap, host.playerId);
    });
  }

  flush(): void {
    const { ui } = this;
    const { anyMemberHomeAreaUnlock: hasHome, host, status } = GuildFeastProxy.re.getGuildFeastVO();
    ui.boxPlayer.visible = hasHome;
    ui.imgNone.visible = !hasHome;
    if (!hasHome) return;
    const isEarly = status === Guild_Feast_Apply || status === Guild_Feast_Vote;
    ui.boxPlayerHead.visible = !isEarly;
    ui.btnSee.visible = !isEarly;
    ui.labDesc.visible = isEarly;
    ui.playerHead.visible = !!host;
    ui.imgSilhouette.visible = !host;
    ui.btnSee.disabled = !host;
    if (host) {
      ui.playerHead.setData(host.playerPersonality);
      ui.playerHead.setVip(host.vipLevel);
      ui.playerHead.leadTo(host.playerId);
      ui.lblName.text = host.nickname;
    }
    this.showDishes();
  }

  private showDishes(): void {
    this.ui.list.array = GuildFeastRefMgr.it.getTaskRefs();
  }
}
