import { whenAtEase } from '#features/theatre/buildingStar/arrivals';
import { BuildingStarUtil } from '#features/theatre/buildingStar/BuildingStarUtil';
import { DialogViewManager } from '#framework/view/DialogViewManager';
import { BuildingStarNewProxy } from './BuildingStarNewProxy';

/** Somebody is talked about more than she is. */
export const showOvertaken = (): void =>
  whenAtEase(() => {
    // She may have been busy until it was too late.
    if (BuildingStarUtil.isPlayPKTime())
      DialogViewManager.ins().pushWithPriority(1, 'BuildingNewStarAuditionExceedDialog');
  }, 'new star overtaken');

/** The last scene of the week's play is over. */
export const showPlayEnd = (): void =>
  whenAtEase(() => {
    const play = BuildingStarNewProxy.re.getBuildingStarNewPlayVO;
    if (play?.end) DialogViewManager.ins().push('BuildingNewStarPlayEndDialog', play);
  }, 'new star play end');
