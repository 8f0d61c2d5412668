import { SuperFactoryCompeteItemUI } from '#ui/superFactory/item/SuperFactoryCompeteItem';

/** An empty row. */
export class SuperFactoryCompeteItem extends SuperFactoryCompeteItemUI {
  override $varName = 'SuperFactoryCompeteItem';

  setData(): void {}
}
