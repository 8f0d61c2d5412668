import { identityName } from '#data/ref/tables/PlayerRefs';
import { tween } from '#engine/Tween';
import { Language } from '#framework/Language';
import type { CmdChatPlayer } from '#protocol/net';
import { DressSharePlayerUI } from '#ui/dress/item/DressSharePlayer';

const [OPEN, FOLDED] = [-20, -300] as const;
const FOLD_MS = 250;

/** Foldable panel with the name, guild and portrait of the player who shared an outfit. */
export class DressSharePlayer extends DressSharePlayerUI {
  private isOpen = true;

  constructor() {
    super();
    this.btnArrow.on('click', this, () => this.toggle());
  }

  setData(player: CmdChatPlayer): void {
    this.lblName.text = player.playerName;
    this.lblGuild.text = player.guildName || Language.p176;
    this.viewTitle.text = identityName(player.identityRefId);
    this.viewHead.setData(player.playerPersonality);
    this.viewHead.setVip(player.vipLevel);
    this.viewHead.leadTo(player.playerId, player.serverId);
  }

  private toggle(): void {
    this.isOpen = !this.isOpen;
    const { isOpen } = this;
    if (isOpen) this.box.visible = true;
    const done = (): void => {
      this.box.visible = isOpen;
      this.imgArrow.rotation = isOpen ? 0 : 180;
    };
    tween(this, { left: isOpen ? OPEN : FOLDED }, FOLD_MS, { replace: true, done });
  }
}
