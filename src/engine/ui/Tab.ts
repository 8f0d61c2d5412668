import { Button } from './Button';
import { ItemGroup } from './ItemGroup';

/** A row of tabs. */
export class Tab extends ItemGroup {
  protected override makeItem(): Button {
    return new Button();
  }
}
