import { RPMgr } from '#data/redpoint/RPMgr';
import { Button } from '#engine/ui/Button';

/** A tab with a badge of its own: a cell of a list of titles, or an item of a tab bar. */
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
