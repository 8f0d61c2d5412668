import { AttributeRowUI } from '#ui/frame/attributeRow';

/** Attribute of a partner or pet, such as charm, with its formatted value. */
export interface ListedAttribute {
  readonly name: string;
  readonly now: string | number;
  /** Value after the next upgrade. If undefined, only the current value is shown. */
  readonly next?: string | number;
}

export class AttributeRow extends AttributeRowUI {
  set dataSource(attribute: ListedAttribute) {
    this.show(attribute);
  }

  show({ name, now, next }: ListedAttribute): void {
    const grows = next !== undefined && next !== now;
    this.lbName.text = name;
    this.lbNow.text = now;
    this.imgUp.visible = grows;
    this.lbNext.visible = grows;
    this.lbNext.text = next ?? '';
  }
}
