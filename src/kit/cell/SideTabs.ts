import { Button } from '#engine/ui/Button';
import { Tab } from '#engine/ui/Tab';

const CHINESE = /^\p{Script=Han}+$/u;

class SideTab extends Button {
  override get label(): string {
    return super.label;
  }
  override set label(value: string | number) {
    const text = `${value}`;
    super.label = CHINESE.test(text) ? [...text].join('\n') : text;
  }
}

/** Tabs at the side of a screen. Chinese labels are written from top to bottom. */
export class SideTabs extends Tab {
  protected override makeItem(): Button {
    return new SideTab();
  }
}
