import { type Callback, call } from '../Handler';
import type { Node } from '../Node';
import { type PointerEvent, stage } from '../Stage';
import { Button } from './Button';
import { Image } from './Image';
import { Label } from './Label';
import { List } from './List';

const ROW_HEIGHT = 56;
const MARGIN = 12;

/** Drop-down list that shows the selected text. Raises 'change' with the new index. */
export class ComboBox extends Button {
  /** Called with the new index when the selection changes, by a tap or by code. */
  selectHandler: Callback | null = null;
  /** Maximum number of rows that the open list shows without scrolling. */
  visibleNum = 6;
  /** Background picture of the open list. If empty, the list has the same skin as the box. */
  listSkin = '';
  private texts: readonly string[] = [];
  private index = -1;
  private menu: Node | null = null;

  /** Texts to choose from. Can also be set as one string, separated by commas. */
  get labels(): readonly string[] {
    return this.texts;
  }
  set labels(value: string | readonly string[]) {
    this.texts = typeof value === 'string' ? value.split(',').filter(Boolean) : value;
    if (this.index >= this.texts.length) this.selectedIndex = this.texts.length - 1;
    this.label = this.selectedLabel;
  }

  get selectedIndex(): number {
    return this.index;
  }
  set selectedIndex(value: number) {
    if (value === this.index) return;
    this.index = value;
    this.label = this.selectedLabel;
    super.event('change', value);
    call(this.selectHandler, value);
  }
  get selectedLabel(): string {
    return this.texts[this.index] ?? '';
  }
  set selectedLabel(value: string) {
    this.selectedIndex = this.texts.indexOf(value);
  }

  get isOpen(): boolean {
    return this.menu !== null;
  }
  set isOpen(value: boolean) {
    if (value === this.isOpen) return;
    if (value) this.open();
    else this.close();
  }

  override event(type: string, data?: unknown): boolean {
    if (type === 'click') this.isOpen = !this.isOpen;
    else if (type === 'undisplayed') this.close();
    return super.event(type, data);
  }

  /** Opens the list below the box. The list is added to the stage, so that no other node covers it. */
  private open(): void {
    const height = Math.min(this.visibleNum, this.texts.length) * ROW_HEIGHT;
    const menu = new Image();
    menu.skin = this.listSkin || this.skin;
    menu.size(this.width, height + 2 * MARGIN);
    const { x, y } = this.localToGlobal({ x: 0, y: this.height });
    const end = this.localToGlobal({ x: this.width, y: this.height });
    menu.pos(x, y).scale((end.x - x) / this.width);
    const list = menu.addChild(new List<string, Label>());
    list.itemRender = () => this.makeRow();
    list.renderHandler = (row: Label, index: number) => this.showRow(row, index);
    list.pos(MARGIN, MARGIN).size(this.width - 2 * MARGIN, height);
    list.array = this.texts;
    list.selectEnable = true;
    list.selectHandler = (index: number) => {
      this.close();
      this.selectedIndex = index;
    };
    stage.addChild(menu);
    stage.on('mousedown', this, this.onPressElsewhere);
    this.menu = menu;
  }

  protected showRow(row: Label, index: number): void {
    row.text = this.texts[index]!;
  }

  private makeRow(): Label {
    const row = new Label();
    row.dress('', this.labelNode.textStyle);
    row.valign = 'middle';
    row.size(this.width - 2 * MARGIN, ROW_HEIGHT);
    return row;
  }

  private onPressElsewhere(event: PointerEvent): void {
    if (!this.menu?.contains(event.target) && !this.contains(event.target)) this.close();
  }

  private close(): void {
    stage.off('mousedown', this, this.onPressElsewhere);
    this.menu?.destroy();
    this.menu = null;
  }

  protected override onDestroy(): void {
    this.close();
  }
}
