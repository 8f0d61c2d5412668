import { SuperFactoryCompeteItemUI } from '#ui/superFactory/item/SuperFactoryCompeteItem';

/** Empty list row without any behaviour. */
export class SuperFactoryCompeteItem extends SuperFactoryCompeteItemUI {
  setData(): void {}
}
