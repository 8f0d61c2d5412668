import { SelectShopProxy } from './SelectShopProxy';

export const sampleArguments = {
  SelectShopDialog: () => {
    const [pack] = SelectShopProxy.re.packs;
    return [pack, SelectShopProxy.re.slotsOf(pack!)];
  },
};
