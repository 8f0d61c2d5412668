import type { Node } from '#engine/Node';
import type { Markup } from '#engine/text/markup';
import type { Button } from '#engine/ui/Button';
import type { Body } from '#protocol/message';
import type { CmdPlayerPersonality } from '#protocol/net';
import { PersonRowUI } from '#ui/frame/personRow';

export interface RowButton {
  readonly label: string;
  /** It still says why not. */
  readonly gray?: boolean;
  /** With the button that was tapped. */
  tap(control: Node): void;
}

/** A player, as a list shows her. */
export interface Person {
  /** Whose card her head opens, and of which server she is. */
  readonly playerId?: number;
  readonly serverId?: number;
  readonly name: string;
  readonly personality: readonly Body<CmdPlayerPersonality>[];
  readonly vipLevel?: number;
  /** Her rank, guild or title. */
  readonly title?: string;
  /** Whether she is there: "(在线)". */
  readonly presence?: Markup;
  /** What there is to know now: "三小时前在线". */
  readonly state?: string;
  /** The first one is what the row is for. */
  readonly buttons?: readonly [RowButton?, RowButton?];
}

export class PersonRow extends PersonRowUI {
  set dataSource(person: Person) {
    this.show(person);
  }

  show(person: Person): void {
    const { name, personality, title = '', presence, state = '', buttons = [] } = person;
    this.head.setData(personality);
    this.head.setVip(person.vipLevel ?? 0);
    this.head.leadTo(person.playerId, person.serverId);
    this.lbName.text = name;
    this.lbTitle.text = title;
    this.lbPresence.visible = presence !== undefined;
    if (presence) this.lbPresence.html = presence;
    this.lbState.text = state;
    showButton(this.btnFirst, buttons[0]);
    showButton(this.btnSecond, buttons[1]);
  }
}

/** Hidden without one. */
export function showButton(control: Button, button: RowButton | undefined): void {
  control.visible = button !== undefined;
  control.label = button?.label ?? '';
  control.gray = button?.gray ?? false;
  control.clickHandler = () => button?.tap(control);
}
