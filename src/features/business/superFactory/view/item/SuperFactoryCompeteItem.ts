import { SuperFactoryCompeteItemUI } from '#ui/superFactory/item/SuperFactoryCompeteItem';

/** List item without content or behaviour. Currently, no view uses it. */
export class SuperFactoryCompeteItem extends SuperFactoryCompeteItemUI {
  setData(): void {}
}
