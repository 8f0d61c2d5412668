import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { showAnswerReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { flopCtrl } from './badges';
import { FlopProxy } from './FlopProxy';

export const flopFeature: Feature = {
  proxies: [FlopProxy],
  ways: { [eOpenRefId.Flop]: 'FlopMainView' },
  badges: [flopCtrl],
  after: { [CmdCode.FlopChargeBc]: showAnswerReward },
};
