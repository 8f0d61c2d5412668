import { SelectShopProxy } from './SelectShopProxy';

export const samples = {
  SelectShopDialog: () => {
    const [pack] = SelectShopProxy.re.packs;
    return [pack, SelectShopProxy.re.slotsOf(pack!)];
  },
};
