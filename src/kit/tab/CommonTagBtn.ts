import { RPMgr } from '#data/redpoint/RPMgr';
import { Button } from '#engine/ui/Button';

/** Tab button that can show a badge (red dot). Used as a cell in a list of tabs, or as an item of a tab bar. */
export class CommonTagBtn extends Button {
  override $varName = 'CommonTagBtn';

  constructor() {
    super();
    this.skin = 'ui/kit/tab.png';
  }

  set dataSource(title: string) {
    this.label = title;
  }

  setData(title: string, selected = this.selected, hasBadge = false): void {
    this.label = title;
    this.selected = selected;
    RPMgr.setIcon(hasBadge, this);
  }
}
