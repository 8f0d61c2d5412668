import { openKeySource } from '#features/activities/activity/openKeySource';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { showAnswerReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { flopCtrl } from './badges';
import { FlopProxy } from './FlopProxy';

const [TASKS, GIFTS] = [50361, 50362];

/** Card game: the player pays with tickets to turn cards with hidden rewards. */
export const flopFeature: Feature = {
  proxies: [FlopProxy],
  ways: {
    [eOpenRefId.Flop]: 'FlopMainView',
    [TASKS]: () => openKeySource(FlopProxy.re.records, 'FlopTaskView'),
    [GIFTS]: () => openKeySource(FlopProxy.re.records, 'FlopGiftView'),
  },
  badges: [flopCtrl],
  after: { [CmdCode.FlopChargeBc]: showAnswerReward },
};
