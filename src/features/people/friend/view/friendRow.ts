import { getConstantRefNumber } from '#data/ref/constants';
import { identityName } from '#data/ref/tables/PlayerRefs';
import type { Markup } from '#engine/text/markup';
import { GuildUtil } from '#features/guilds/guild/GuildUtil';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import type { Person } from '#kit/cell/PersonRow';
import type { FriendInfo } from '../FriendInfo';
import { FriendProxy } from '../FriendProxy';

export const presenceOf = ({ isOnline, offlineTime }: FriendInfo): Markup =>
  GuildUtil.onlineLabel({ online: isOnline, offlineTime });

/** Row for a player in a list, with optional buttons. */
export const friendRow = (info: FriendInfo, ...buttons: NonNullable<Person['buttons']>): Person => ({
  playerId: info.playerId,
  name: info.nickname,
  personality: info.personality,
  title: identityName(info.identityId),
  state: `Lv.${info.level} VIP ${info.vipLevel} ${Language.y50}${MathUtil.brief(info.power)}`,
  presence: presenceOf(info),
  buttons,
});

const most = (): number => getConstantRefNumber('FRIEND_MAX_SIZE');

export const friendCount = (): string => `${Language.p423}:${FriendProxy.re.getFriendList().length}/${most()}`;

/** Returns whether the player can have another friend. Shows a tip if not. */
export function hasRoom(): boolean {
  const isFull = FriendProxy.re.getFriendList().length >= most();
  if (isFull) gameHooks.showTips(Language.kk25);
  return !isFull;
}
