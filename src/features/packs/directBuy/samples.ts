import { DirectBuyProxy } from './DirectBuyProxy';

export const sampleViewArguments = {
  DirectBuyView: () => DirectBuyProxy.re.getActivityId(1) ?? '',
  'DirectBuyView:second': () => DirectBuyProxy.re.getActivityId(2) ?? '',
};
