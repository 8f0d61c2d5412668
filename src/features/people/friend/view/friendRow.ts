import { getConstantRefNumber } from '#data/ref/constants';
import { identityName } from '#data/ref/tables/PlayerRefs';
import type { Markup } from '#engine/text/markup';
import { GuildUtil } from '#features/guilds/guild/GuildUtil';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import type { ListedPlayer } from '#kit/cell/PersonRow';
import type { FriendInfo } from '../FriendInfo';
import { FriendProxy } from '../FriendProxy';

export const presenceLabel = ({ isOnline, offlineTime }: FriendInfo): Markup =>
  GuildUtil.onlineLabel({ online: isOnline, offlineTime });

/** Creates the list row for a friend, an applicant or any other player, with optional buttons. */
export const friendRow = (info: FriendInfo, ...buttons: NonNullable<ListedPlayer['buttons']>): ListedPlayer => ({
  playerId: info.playerId,
  name: info.nickname,
  personality: info.personality,
  title: identityName(info.identityId),
  state: `Lv.${info.level} VIP ${info.vipLevel} ${Language.y50}${MathUtil.brief(info.power)}`,
  presence: presenceLabel(info),
  buttons,
});

const maxFriends = (): number => getConstantRefNumber('FRIEND_MAX_SIZE');

export const friendCountLabel = (): string =>
  `${Language.p423}:${FriendProxy.re.getFriendList().length}/${maxFriends()}`;

/** Returns whether the player's friend list has room for another friend. Shows a tip if not. */
export function checkFriendSlotsLeft(): boolean {
  const isFull = FriendProxy.re.getFriendList().length >= maxFriends();
  if (isFull) gameHooks.showTips(Language.kk25);
  return !isFull;
}
