import { SuperFactoryCompeteItemUI } from '#ui/superFactory/item/SuperFactoryCompeteItem';

/** Placeholder for a list item: has no content and no behaviour. */
export class SuperFactoryCompeteItem extends SuperFactoryCompeteItemUI {
  setData(): void {}
}
