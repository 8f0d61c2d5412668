import { GlobalData } from '#data/player/GlobalData';
import { ProductCode } from '#framework/constants';
import { AccountManager } from '../login/AccountManager';
import { SdkPlatform } from './SdkPlatform';

/** Sends the player's name, level and server to the platform, which shows them to its support staff. */
export function sendPlayerToPlatform(): void {
  const { player } = GlobalData;
  SdkPlatform.instance.sendMessageToPlatform(
    {
      type: 'updateUserInfo',
      playerName: player.nickname,
      userId: player.playerId,
      userTags: `${ProductCode.productCode}_player`,
      vip: player.vipLevel,
      lv: player.level,
      serverId: AccountManager.it.getLoginServer()?.id ?? 0,
      cumulativeCharge: player.cumulativeCharge,
    },
    () => {},
  );
}
