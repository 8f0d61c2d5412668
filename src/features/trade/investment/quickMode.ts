import { CommonProxy } from '#data/player/CommonProxy';

const KEY = 'InvestmentQuick';

/** Setting of the player's account: pay for a whole project at once instead of step by step. */
export const quickMode = {
  get: (): boolean => CommonProxy.re.getJson(KEY, false),
  set: (on: boolean): Promise<void> => CommonProxy.re.sendPlayerAppendInfoSave(KEY, JSON.stringify(on)),
};
