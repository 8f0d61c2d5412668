import { SelectShopProxy } from './SelectShopProxy';

export const sampleViewArguments = {
  SelectShopDialog: () => {
    const [pack] = SelectShopProxy.re.packs;
    return [pack, SelectShopProxy.re.slotsOf(pack!)];
  },
};
