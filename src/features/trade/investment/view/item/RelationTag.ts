import { isOwnGuild } from '#data/player/isOwnGuild';
import { getConstantRefNumber } from '#data/ref/constants';
import { Language } from '#framework/Language';
import { RelationTagUI } from '#ui/investment/item/RelationTag';

interface ProjectOwner {
  readonly friend: boolean;
  readonly guildId: number;
}

/** Relation of a project's owner to the player. Friends who are in the same guild count as friends. */
export function relationTo({ friend, guildId }: ProjectOwner): 'friend' | 'guild' | undefined {
  if (friend) return 'friend';
  return isOwnGuild(guildId) ? 'guild' : undefined;
}

/** Formats a bonus from the design table of constants as a percentage. The table contains hundredths of a percent. */
const percent = (key: string): string => `+${getConstantRefNumber(key) / 100}%`;

/** Tag with the bonus for listing a project on the market together with a friend or guild member. */
export class RelationTag extends RelationTagUI {
  show(relation: ReturnType<typeof relationTo>): void {
    const { imgAdd, lblAdd } = this;
    this.visible = relation !== undefined;
    const isFriend = relation === 'friend';
    imgAdd.skin = isFriend ? 'ui/investment/gg_119.png' : 'ui/investment/gg_120.png';
    lblAdd.text = isFriend
      ? Language.p423 + percent('investmentFriendBuff')
      : Language.xf45 + percent('investmentGuildBuff');
    lblAdd.strokeColor = isFriend ? '#d17232' : '#2ca079';
  }
}
