import { CommonProxy } from '#data/player/CommonProxy';

const KEY = 'InvestmentQuick';

/** Whether she pays for whole projects at once. */
export const quickMode = {
  get: (): boolean => CommonProxy.re.getJson(KEY, false),
  set: (on: boolean): Promise<void> => CommonProxy.re.sendPlayerAppendInfoSave(KEY, JSON.stringify(on)),
};
