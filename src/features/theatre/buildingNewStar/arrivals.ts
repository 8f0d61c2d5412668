import { showWhenIdle } from '#features/theatre/buildingStar/arrivals';
import { BuildingStarUtil } from '#features/theatre/buildingStar/BuildingStarUtil';
import { DialogViewManager } from '#framework/view/DialogViewManager';
import { BuildingStarNewProxy } from './BuildingStarNewProxy';

/** Opens the message about a rank lost to another player in the auditions, as soon as the player isn't busy. */
export const showOvertakenDialog = (): void =>
  showWhenIdle(() => {
    // The auditions may have ended while the dialog was waiting.
    if (BuildingStarUtil.isPlayPKTime())
      DialogViewManager.ins().pushWithPriority(1, 'BuildingNewStarAuditionExceedDialog');
  }, 'new star overtaken');

/** Opens the dialog with the result of the week's play, as soon as the player isn't busy. */
export const showPlayEnd = (): void =>
  showWhenIdle(() => {
    const play = BuildingStarNewProxy.re.getBuildingStarNewPlayVO;
    if (play?.end) DialogViewManager.ins().push('BuildingNewStarPlayEndDialog', play);
  }, 'new star play end');
