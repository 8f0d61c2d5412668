import { isOwnGuild } from '#data/player/isOwnGuild';
import { getConstantRefNumber } from '#data/ref/constants';
import { Language } from '#framework/Language';
import { RelationTagUI } from '#ui/investment/item/RelationTag';

interface Somebody {
  readonly friend: boolean;
  readonly guildId: number;
}

/** What she is to the player: a friend counts more than a guild mate. */
export function relationTo({ friend, guildId }: Somebody): 'friend' | 'guild' | undefined {
  if (friend) return 'friend';
  return isOwnGuild(guildId) ? 'guild' : undefined;
}

/** In hundredths of a percent. */
const percent = (key: string): string => `+${getConstantRefNumber(key) / 100}%`;

/** What somebody adds when a project is listed with her. */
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
