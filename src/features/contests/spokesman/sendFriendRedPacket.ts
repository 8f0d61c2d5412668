import type { FriendInfo } from '#features/people/friend/FriendInfo';
import { AccountManager } from '#platform/login/AccountManager';
import { SpokesmanProxy } from './SpokesmanProxy';

/** Sends a friend a red packet. Friends are always on the player's own server. */
export const sendFriendRedPacket = ({ playerId }: FriendInfo): Promise<void> =>
  SpokesmanProxy.re.sendSpokesmanRedPackage(AccountManager.it.getLoginServer()?.id ?? 0, playerId);
