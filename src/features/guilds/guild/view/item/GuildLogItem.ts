import { Markup } from '#engine/text/markup';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { CmdGuildLogInfo } from '#protocol/net';
import { GuildLogItemUI } from '#ui/guild/item/GuildLogItem';

const RIM = 12;

export class GuildLogItem extends GuildLogItemUI {
  override $varName = 'GuildLogItem';

  set dataSource(entry: CmdGuildLogInfo | undefined) {
    if (!entry) return;
    this.lbTime.text = TimerUtils.timeFormat(longToNumber(entry.createTime));
    // The server has escaped all names in it.
    this.hbText.html = Markup.ours(entry.content);
  }

  /** What the server writes may take several lines. */
  heightOf(entry: CmdGuildLogInfo): number {
    this.dataSource = entry;
    return this.hbText.y + this.hbText.height + RIM;
  }
}
