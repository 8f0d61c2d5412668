import { keyWay } from '#features/activities/activity/keyWay';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { showAnswerReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { flopCtrl } from './badges';
import { FlopProxy } from './FlopProxy';

const [TASKS, GIFTS] = [50361, 50362];

export const flopFeature: Feature = {
  proxies: [FlopProxy],
  ways: {
    [eOpenRefId.Flop]: 'FlopMainView',
    [TASKS]: keyWay(() => FlopProxy.re.records, 'FlopTaskView'),
    [GIFTS]: keyWay(() => FlopProxy.re.records, 'FlopGiftView'),
  },
  badges: [flopCtrl],
  after: { [CmdCode.FlopChargeBc]: showAnswerReward },
};
