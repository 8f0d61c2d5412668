import type { Node } from '#engine/Node';
import type { Markup } from '#engine/text/markup';
import type { Button } from '#engine/ui/Button';
import type { MessageBody } from '#protocol/message';
import type { CmdPlayerPersonality } from '#protocol/net';
import { PersonRowUI } from '#ui/frame/personRow';

export interface RowButton {
  readonly label: string;
  /** Makes the button look disabled. Taps still call `tap`, for example to explain why. */
  readonly gray?: boolean;
  /** Called when the player taps the button. `control` is that button. */
  tap(control: Node): void;
}

/** Player in a list, such as a friend or guild member. */
export interface ListedPlayer {
  /** Id of the player whose profile opens on a tap on the portrait. */
  readonly playerId?: number;
  readonly serverId?: number;
  readonly name: string;
  readonly personality: readonly MessageBody<CmdPlayerPersonality>[];
  readonly vipLevel?: number;
  /** Text beside the name: the player's rank, guild or honorary title. */
  readonly title?: string;
  /** Online status: "(在线)". */
  readonly presence?: Markup;
  /** Latest activity of the player: "三小时前在线". */
  readonly state?: string;
  /** Up to two buttons. The first one is the row's main action. */
  readonly buttons?: readonly [RowButton?, RowButton?];
}

export class PersonRow extends PersonRowUI {
  set dataSource(person: ListedPlayer) {
    this.show(person);
  }

  show(person: ListedPlayer): void {
    const { name, personality, title = '', presence, state = '', buttons = [] } = person;
    this.head.setData(personality);
    this.head.setVip(person.vipLevel ?? 0);
    this.head.leadTo(person.playerId, person.serverId);
    this.lbName.text = name;
    this.lbTitle.text = title;
    this.lbPresence.visible = presence !== undefined;
    if (presence) this.lbPresence.html = presence;
    this.lbState.text = state;
    showRowButton(this.btnFirst, buttons[0]);
    showRowButton(this.btnSecond, buttons[1]);
  }
}

/** Fills a button of a row, or hides it if `button` is undefined. */
export function showRowButton(control: Button, button: RowButton | undefined): void {
  control.visible = button !== undefined;
  control.label = button?.label ?? '';
  control.gray = button?.gray ?? false;
  control.clickHandler = () => button?.tap(control);
}
