import { GrowFundProxy } from './GrowFundProxy';

export const samples = {
  GrowFundInvestView: () => [GrowFundProxy.re.getInfoIds()[0] ?? '', () => {}],
};
