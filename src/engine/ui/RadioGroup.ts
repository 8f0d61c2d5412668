import type { Button } from './Button';
import { ItemGroup } from './ItemGroup';
import { Radio } from './Radio';

export class RadioGroup extends ItemGroup {
  protected override makeItem(): Button {
    return new Radio();
  }
}
