import { CmdShareType } from '#protocol/net';
import { type Inviter, SharePlatform } from './WxShareProxy';

const inviter: Inviter = {
  nickname: '陆小棠',
  playerId: 100001,
  serverId: 128,
  openId: '',
  level: 12,
  vipLevel: 2,
  avatar: 110002,
  avatarFrame: 120003,
  inviteType: CmdShareType.FriendShare,
  platform: SharePlatform.PLATFORM_MINI_GAME,
};

export const sampleViewArguments = {
  WxShareTipsView: () => ({ data: inviter }),
};
