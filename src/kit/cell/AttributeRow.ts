import { AttributeRowUI } from '#ui/frame/attributeRow';

/** A quality of somebody or something, as it is written. */
export interface Attribute {
  readonly name: string;
  readonly now: string | number;
  /** What it becomes. */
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
