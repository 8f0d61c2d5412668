/*
 * Draws one guild badge, marks the one in use and lets the player choose another. The list sets
 * `dataSource`, which stores the row for the later tap. The `lock` getter derives from that row
 * the reason why the badge can't be chosen, and both the drawing and `choose` rely on it.
 */
import { Language } from '#framework/Language';
import { UIHelper } from '#kit/UIHelper';
import { submit } from '#kit/view/tap';
import { GuildBadgeItemUI } from '#ui/guild/item/GuildBadgeItem';
import { GuildConst } from '../../GuildConst';
import { guildEmblemPath } from '../../GuildMainShowVO';
import { GuildProxy } from '../../GuildProxy';
import type { GuildBadgeRef } from '../../GuildRefs';

/** Badge to choose in `GuildBadgeDialog`. */
export class GuildBadgeItem extends GuildBadgeItemUI {
  private row: GuildBadgeRef | null = null;

  constructor() {
    super();
    this.on('click', this, this.choose);
  }

  set dataSource(row: GuildBadgeRef) {
    this.row = row;
    // Until the guild's data is there, `baseInfo` is undefined and no badge is marked as the one
    // in use.
    const { baseInfo } = GuildProxy.re.guildInfoData ?? {};
    this.imgCard.skin = `ui/kit/${baseInfo?.badgeRefId === row.refId ? 'cardOn' : 'card'}.png`;
    this.imgBadge.skin = guildEmblemPath(row.refId);
    this.imgBadge.gray = this.lock !== '';
    this.lbTip.text = this.lock;
  }

  private get lock(): string {
    // A badge that needs level 5 gives a text with the 5 while the guild is at level 4, and an
    // empty one from level 5 on. Without a row the needed level counts as 0.
    const { guildLevel = 0 } = this.row ?? {};
    return GuildProxy.re.level < guildLevel ? `${Language.p48}${guildLevel}${Language.p49}` : '';
  }

  private choose(): void {
    const { row, lock } = this;
    const { GUILD_INFO_CHANGE_TYPE_BADGE: sign } = GuildConst;
    // The lock is worked out anew at the tap, so a level gained since the badge was drawn counts.
    if (lock) UIHelper.showTips(lock);
    else if (row) void submit(this, () => GuildProxy.re.sendGuildChangeBaseInfoReqMsg(sign, `${row.refId}`));
  }
}
