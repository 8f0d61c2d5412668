import { ItemUtils } from '#data/item/ItemUtils';
import { PlayerProxy } from '#data/player/PlayerProxy';
import { getConstantRefValue } from '#data/ref/constants';
import type { Node } from '#engine/Node';
import type { Markup, TextLike } from '#engine/text/markup';
import { PlayerAttrType } from '#framework/enums/views';
import { Language } from '#framework/Language';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CommonAlertDialog } from '#kit/dialog/CommonAlertDialog';
import { HtmlTextUtil } from '#kit/HtmlTextUtil';
import { submit } from '#kit/view/tap';
import { GuildNameProxy } from './GuildNameProxy';

const ICON = 30;
const good = (text: TextLike): Markup => HtmlTextUtil.font(text, '#38bf45', 24);
const warning = (text: TextLike): Markup => HtmlTextUtil.font(text, '#fd5858', 24);

const confirm = (content: Markup, yes: () => void): void =>
  ViewMgr.it.push(CommonAlertDialog, { content, confirm: yes });

/** Sets the guild's affix (a common word for members' names) after a server check and a confirmation. */
export async function proposeAffix(control: Node, affix: string): Promise<void> {
  const { re } = GuildNameProxy;
  if (!(await submit(control, () => re.sendDyGuildNameCheckAffix(affix)))) return;
  const text = HtmlTextUtil.format(Language.c92, good(affix), warning(Language.c91));
  confirm(text, () => void submit(control, () => re.sendDyGuildNameChangeAffix(affix)));
}

/** Renames the player after a check by the server and a confirmation. `name` doesn't include the guild's affix. */
export async function proposeName(control: Node, name: string): Promise<void> {
  const { re } = GuildNameProxy;
  if (!(await submit(control, () => re.sendDyGuildNameCheckPlayerName(name)))) return;
  confirm(
    renameQuestion(re.prefixName + name),
    () => void submit(control, () => re.sendDyGuildNameChangePlayerName(name)),
  );
}

function renameQuestion(whole: string): Markup {
  const free = PlayerProxy.FREE_RENAME_COUNT - (PlayerProxy.re.getAttr(PlayerAttrType.CHANGE_NAME_COUNT) ?? 0);
  if (free > 0) return HtmlTextUtil.format(Language.c93, good(whole), HtmlTextUtil.format(Language.c94, good(free)));
  const [cost] = ItemUtils.design2itemList(getConstantRefValue('PLAYER_RENAME_COST'));
  const icon = HtmlTextUtil.imageSize(cost?.getItemIcon() ?? '', ICON, ICON);
  return HtmlTextUtil.format(Language.c95, icon, good(cost?.count ?? 0), good(whole));
}
