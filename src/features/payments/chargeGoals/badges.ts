import { badges } from '#data/redpoint/badges';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import { DiamondConsumeProxy } from './DiamondConsumeProxy';

const { DiamondConsumeInfo, DiamondConsumeProcessReward, DiamondConsumeBc, PlayerAppendInfoSave } = CmdCode;

export const RPDiamondConsumeCtrl = badges({
  fnId: eOpenRefId.DiamondConsume,
  on: [DiamondConsumeInfo, DiamondConsumeProcessReward, DiamondConsumeBc, PlayerAppendInfoSave, 'ACTIVITY_REMOVE'],
  lights: {
    [RPPathMgr.Other]: () => DiamondConsumeProxy.re.isNews,
    [RPPathMgr.ComBtn]: () => DiamondConsumeProxy.re.isReady,
  },
});
