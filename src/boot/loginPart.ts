import { ItemProxy } from '#data/item/ItemProxy';
import { CommonProxy } from '#data/player/CommonProxy';
import { PlayerProxy } from '#data/player/PlayerProxy';
import { RPProxy } from '#data/redpoint/RPProxy';
import { NotifyName } from '#framework/facade/NotifyName';
import { ExpireTimerProxy } from '#framework/time/ExpireTimerProxy';
import { ShowCommonRewardCmd } from '#kit/reward/ShowCommonRewardCmd';
import { BeCmd } from '#platform/behaviour/BeCmd';
import type { Feature } from '#platform/Feature';
import { GameCmd } from '#platform/GameCmd';
import { registerLoginCommands } from '#platform/login/commands';
import { LoginGameProxy } from '#platform/login/LoginGameProxy';
import { ErrorCodeProxy } from '#platform/net/ErrorCodeProxy';
import { SocketReconnectCmd } from '#platform/net/SocketReconnectCmd';

/** What stands before the login window opens, and every feature builds on. */
export const loginPart: Feature = {
  proxies: [LoginGameProxy, ItemProxy, CommonProxy, PlayerProxy, RPProxy, ExpireTimerProxy, ErrorCodeProxy],
  commands: [
    [GameCmd, ...GameCmd.names],
    [BeCmd, ...BeCmd.NOTIFICATIONS],
    [ShowCommonRewardCmd, NotifyName.SHOW_COMMON_REWARD],
    [SocketReconnectCmd, ...SocketReconnectCmd.names],
  ],
  plug: registerLoginCommands,
};
