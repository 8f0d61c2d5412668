import type { FriendInfo } from '#features/people/friend/FriendInfo';
import { AccountManager } from '#platform/login/AccountManager';
import { SpokesmanProxy } from './SpokesmanProxy';

/** Friends live on her own server. */
export const sendToFriend = ({ playerId }: FriendInfo): Promise<void> =>
  SpokesmanProxy.re.sendSpokesmanRedPackage(AccountManager.it.getLoginServer()?.id ?? 0, playerId);
