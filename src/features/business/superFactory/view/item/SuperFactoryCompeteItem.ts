import { SuperFactoryCompeteItemUI } from '#ui/superFactory/item/SuperFactoryCompeteItem';

/** An empty row. */
export class SuperFactoryCompeteItem extends SuperFactoryCompeteItemUI {
  setData(): void {}
}
