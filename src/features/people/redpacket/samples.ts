import { GlobalData } from '#data/player/GlobalData';
import { TimerUtils } from '#framework/util/TimerUtils';
import { sampleBots } from '#kit/sampleBots';
import {
  CmdRedPacketBaseInfo,
  CmdRedPacketInfo,
  CmdRedPacketPlayerInfo,
  CmdRedPacketTakeInfo,
  CmdRedPacketTakeRewardRspMsg,
} from '#protocol/net';

const [FOR_ALL, FOR_GUILD] = [212512, 212514];

const person = (index: number) =>
  new CmdRedPacketPlayerInfo({
    playerId: sampleBots.firstId + index,
    playerName: sampleBots.names[index]!,
    level: 30 - index,
    vipLevel: 8,
    playerPersonality: GlobalData.player.vo.playerPersonality,
  });

const packet = (refId: number) => () =>
  new CmdRedPacketInfo({
    baseInfo: new CmdRedPacketBaseInfo({ uniqueId: 'a', refId }),
    playerInfo: person(0),
    expireTime: TimerUtils.timestampToSec(TimerUtils.serverTime) + 3600,
  });

const shares = (refId: number) => () =>
  new CmdRedPacketTakeRewardRspMsg({
    refId,
    takeInfo: [7, 18, 4, 11].map(
      (rewardCount, index) =>
        new CmdRedPacketTakeInfo({
          playerInfo: person(index),
          rewardCount,
          takeTime: TimerUtils.timestampToSec(TimerUtils.serverTime),
        }),
    ),
  });

export const sampleViewArguments = {
  RedpacketReceiveDialog: packet(FOR_ALL),
  'RedpacketReceiveDialog:guild': packet(FOR_GUILD),
  RedpacketSendDialog: () => ({ uniqueId: 'a', refId: FOR_ALL }),
  RedpacketGrabInfoDialog: shares(FOR_ALL),
  'RedpacketGrabInfoDialog:guild': shares(FOR_GUILD),
};
