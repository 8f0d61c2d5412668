import { GlobalData } from '#data/player/GlobalData';
import { Minute, Second } from '#framework/constants';

export const sampleViewArguments = {
  OffLineMainDialog: () => void Object.assign(GlobalData.player, { timeAway: 93 * Minute + Second }),
};
