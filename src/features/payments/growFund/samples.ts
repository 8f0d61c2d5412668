import { GrowFundProxy } from './GrowFundProxy';

export const sampleArguments = {
  GrowFundInvestView: () => [GrowFundProxy.re.getInfoIds()[0] ?? '', () => {}],
};
