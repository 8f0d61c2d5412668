import { showWhenIdle } from '#features/theatre/buildingStar/arrivals';
import { BuildingStarUtil } from '#features/theatre/buildingStar/BuildingStarUtil';
import { DialogViewManager } from '#framework/view/DialogViewManager';
import { BuildingStarNewProxy } from './BuildingStarNewProxy';

/**
 * Opens a dialog because another player has overtaken this one in the heat ranking. Waits for the end of a play or
 * contest.
 */
export const showOvertakenDialog = (): void =>
  showWhenIdle(() => {
    // The auditions may have ended while the dialog was waiting.
    if (BuildingStarUtil.isPlayPKTime())
      DialogViewManager.ins().pushWithPriority(1, 'BuildingNewStarAuditionExceedDialog');
  }, 'new star overtaken');

/** Opens the dialog for the end of the week's play. Waits for the end of a play or contest. */
export const showPlayEnd = (): void =>
  showWhenIdle(() => {
    const play = BuildingStarNewProxy.re.getBuildingStarNewPlayVO;
    if (play?.end) DialogViewManager.ins().push('BuildingNewStarPlayEndDialog', play);
  }, 'new star play end');
