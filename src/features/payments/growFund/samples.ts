import { GrowFundProxy } from './GrowFundProxy';

export const sampleViewArguments = {
  GrowFundInvestView: () => [GrowFundProxy.re.getInfoIds()[0] ?? '', () => {}],
};
