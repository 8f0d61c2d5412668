import { AccountManager } from '#platform/login/AccountManager';
import type { FriendInfo } from '../friend/FriendInfo';
import { SpokesmanProxy } from './SpokesmanProxy';

/** Friends live on her own server. */
export const sendToFriend = ({ playerId }: FriendInfo): Promise<void> =>
  SpokesmanProxy.re.sendSpokesmanRedPackage(AccountManager.it.getLoginServer()?.id ?? 0, playerId);
