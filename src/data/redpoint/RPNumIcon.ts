import { Label } from '#engine/ui/Label';
import { ERPIconType, RPIcon } from './RPIcon';

const SIZE = 40;
const MAX_NUMBER = 99;

/** Badge icon with a number. Shows "..." above 99. */
export class RPNumIcon extends RPIcon {
  private readonly label = this.addChild(new Label());

  constructor() {
    super(ERPIconType.Number);
    const { label } = this;
    this.size(SIZE, SIZE);
    label.dress('count', { fontSize: 20, stroke: 0 });
    label.size(SIZE - 4, SIZE - 2);
    label.x = 2;
    label.align = 'center';
    label.valign = 'middle';
    label.shrink = true;
  }

  override count(num: number): void {
    this.label.text = num > MAX_NUMBER ? '...' : num > 0 ? num : '';
  }
}
