import type { Node } from '#engine/Node';
import type { Button } from '#engine/ui/Button';
import type { Body } from '#protocol/message';
import type { CmdPlayerPersonality } from '#protocol/net';
import { PersonRowUI } from '#ui/frame/personRow';

export interface RowButton {
  readonly label: string;
  /** With the button that was tapped. */
  tap(control: Node): void;
}

/** A player, as a list shows her. */
export interface Person {
  readonly name: string;
  readonly personality: readonly Body<CmdPlayerPersonality>[];
  /** Her rank, guild or title. */
  readonly title?: string;
  /** What there is to know now: "三小时前在线". */
  readonly state?: string;
  /** The first one is what the row is for. */
  readonly buttons?: readonly [RowButton?, RowButton?];
}

export class PersonRow extends PersonRowUI {
  override $varName = 'PersonRow';

  set dataSource(person: Person | undefined) {
    if (person) this.show(person);
  }

  show({ name, personality, title = '', state = '', buttons = [] }: Person): void {
    this.head.setData(personality);
    this.lbName.text = name;
    this.lbTitle.text = title;
    this.lbState.text = state;
    bind(this.btnFirst, buttons[0]);
    bind(this.btnSecond, buttons[1]);
  }
}

function bind(control: Button, button: RowButton | undefined): void {
  control.visible = button !== undefined;
  control.label = button?.label ?? '';
  control.clickHandler = () => button?.tap(control);
}
