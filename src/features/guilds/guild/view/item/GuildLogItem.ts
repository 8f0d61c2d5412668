import { Markup } from '#engine/text/markup';
import type { RichTextStyle, TextSizeCache } from '#features/people/chat/view/TextSizeCache';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { CmdGuildLogInfo } from '#protocol/net';
import { GuildLogItemUI } from '#ui/guild/item/GuildLogItem';

export const LOG_TEXT_STYLE: RichTextStyle = { role: 'note', boxWidth: 640 };
/** Height of the time label and of the gap below the text, in pixels. */
const [TIME, GAP] = [28, 12];

// The text is safe as markup: the server has escaped all names in it.
const wordsOf = ({ content }: CmdGuildLogInfo): Markup => Markup.ours(content);

/** Height of a log entry in pixels. Long texts take several lines. */
export const logEntryHeight = (entry: CmdGuildLogInfo, sizes: TextSizeCache): number =>
  TIME + sizes.of(entry, wordsOf(entry)).height + GAP;

export class GuildLogItem extends GuildLogItemUI {
  set dataSource(entry: CmdGuildLogInfo) {
    this.lbTime.text = TimerUtils.timeFormat(longToNumber(entry.createTime));
    this.hbText.html = wordsOf(entry);
  }
}
