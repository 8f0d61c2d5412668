import { GlobalData } from '#data/player/GlobalData';
import { Hour } from '#framework/constants';
import { TimerUtils } from '#framework/util/TimerUtils';
import { sampleBots } from '#kit/sampleBots';
import { CmdItemVO, CmdSpokesmanPermissionVO, CmdSpokesmanRedPacketVO } from '#protocol/net';
import { SpokesmanProxy } from './SpokesmanProxy';
import { PenaltyType } from './SpokesmanRules';

const packet = (): CmdSpokesmanRedPacketVO =>
  Object.assign(new CmdSpokesmanRedPacketVO(), {
    uuid: '1',
    playerId: sampleBots.firstId,
    playerName: sampleBots.names[0],
  });

function act(by: number, target: number, targetName: string, type: PenaltyType): void {
  const { infoVO } = SpokesmanProxy.re;
  const uuid = `${infoVO.vos.length}`;
  const time = TimerUtils.serverTime;
  infoVO.addPreVo(
    Object.assign(new CmdSpokesmanPermissionVO(), { uuid, playerId: by, targetId: target, targetName, type, time }),
  );
}

/** Makes the player the spokesman, with some penalties imposed on others. */
function inOffice(): undefined {
  const { playerId, nickname: playerName } = GlobalData.player;
  Object.assign(SpokesmanProxy.re.curVO ?? {}, { playerId, playerName });
  for (const [index, name] of sampleBots.names.slice(0, 5).entries())
    act(playerId, sampleBots.firstId + index, name, index % 2 ? PenaltyType.restriction : PenaltyType.mute);
}

export const sampleViewArguments = {
  'ChatDialogView:silenced': () => {
    const { playerId, nickname } = GlobalData.player;
    act(sampleBots.firstId, playerId, nickname, PenaltyType.mute);
    return [];
  },
  'SpokesmanCountView:office': inOffice,
  'SpokesmanGiveRedBagView:office': inOffice,
  'DyRankActivityNewView:wealth': () => ({ page: 'SpokesmanShowView' }),
  async SpokesmanNowRankDialog() {
    await SpokesmanProxy.re.sendSpokesmanRank();
  },
  SpokesmanBanView: () => [TimerUtils.serverTime + 1.5 * Hour, PenaltyType.mute],
  SpokesmanGetRedBagView: packet,
  SpokesmanRedBagRewardView: () => [packet(), [Object.assign(new CmdItemVO(), { itemRefId: 200011, count: 2 })]],
};
