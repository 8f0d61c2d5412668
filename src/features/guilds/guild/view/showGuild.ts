import type { Image } from '#engine/ui/Image';
import type { Label } from '#engine/ui/Label';
import type { List } from '#engine/ui/List';
import { Language } from '#framework/Language';
import { showFacts } from '#kit/view/subject';
import type { GuildListItemShowVO } from '../GuildListVO';

interface Card {
  readonly imgBadge: Image;
  readonly lbName: Label;
  readonly lbDesc: Label;
  readonly listFact: List;
}

const BADGE = 210;

/** Shows a guild's badge, name, declaration and key facts in a dialog. */
export function showGuild({ imgBadge, lbName, lbDesc, listFact }: Card, guild: GuildListItemShowVO, leader = ''): void {
  const { name, level, declaration } = guild.info;
  const words = Language.guildWords;
  imgBadge.skin = guild.getBadgeSkin();
  imgBadge.size(BADGE, BADGE);
  lbName.text = name;
  lbDesc.text = declaration;
  showFacts(listFact, [
    [words.level, `Lv.${level}`],
    [words.members, guild.getMembers()],
    leader ? [words.leader, leader] : [words.id, `${guild.getID()}`],
  ]);
}
