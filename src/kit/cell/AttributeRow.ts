import { AttributeRowUI } from '#ui/frame/attributeRow';

/** Name and formatted value of an attribute, for example of a partner or pet. */
export interface Attribute {
  readonly name: string;
  readonly now: string | number;
  /** Value after the upgrade. */
  readonly next?: string | number;
}

export class AttributeRow extends AttributeRowUI {
  set dataSource(attribute: Attribute) {
    this.show(attribute);
  }

  show({ name, now, next }: Attribute): void {
    const grows = next !== undefined && next !== now;
    this.lbName.text = name;
    this.lbNow.text = now;
    this.imgUp.visible = grows;
    this.lbNext.visible = grows;
    this.lbNext.text = next ?? '';
  }
}
