import { CommonProxy } from '#data/player/CommonProxy';

const KEY = 'InvestmentQuick';

/** Account setting: make all payments for a project at once instead of one by one. */
export const quickMode = {
  get: (): boolean => CommonProxy.re.getJson(KEY, false),
  set: (on: boolean): Promise<void> => CommonProxy.re.sendPlayerAppendInfoSave(KEY, JSON.stringify(on)),
};
